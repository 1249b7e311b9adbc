#include "host/install.h"

#include "core/app/profile.h"
#include "host/device/lua_bridge.h"
#include "host/device/script_helper.h"
#include "host/stores/channel_manager.h"

namespace lumora {

namespace {

void bring_phone(module_hooks& hooks) {
    auto& phone = hooks.phone;
    // Made now, since the launch scene needs it before there is any other singleton.
    const auto helper = std::make_shared<script_helper>();
    phone.exit = [helper] { helper->app_exit(); };
    phone.calc_distance = [helper](geo_position a, geo_position b) { return helper->calc_distance(a, b); };
    phone.crash_report_user = [](const std::string& user) { the_phone().report_crash_of(user); };
    phone.crash_report = [](const std::string& error, const std::string& trace) {
        the_phone().report_crash(error, trace);
    };
}

void bring_channel(module_hooks& hooks) {
    auto& channel = hooks.channel;
    // The first two of these are asked before the channel manager is there too.
    channel.is_huawei = [] { return the_profile().ChannleAppID == C_ID::huawei; };
    channel.loginOut = [] {
        if (ChannelMgr) ChannelMgr->loginOut();
    };
    channel.is_real_name_by_sdk = [] { return ChannelMgr->isRealNameBySDK(); };
    channel.has_real_name = [] { return ChannelMgr->hasRealName(); };
    channel.open_real_name = [](std::function<void()> fallback) {
        ChannelMgr->openRealNameBySDK(false, std::move(fallback));
    };
}

}  // namespace

void install_host(module_hooks& hooks) {
    hooks.make.channel_manager = [] { return std::make_shared<channel_manager>(); };
    hooks.make.lua_bridge = [] { return std::make_shared<lua_bridge>(); };
    bring_phone(hooks);
    bring_channel(hooks);
}

}  // namespace lumora
