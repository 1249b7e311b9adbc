// A phone that a test plays: for its life the client runs on that kind of phone, with that store's package.
// It knows what its host application offers, keeps what it is asked, and answers when the test says so.
#pragma once

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/profile.h"
#include "host/phone.h"

namespace lumora {

// Stands in for the host application beneath the client. A call is held against the table of
// methods which that kind of phone offers, then refused if the test lists it as missing, and
// otherwise kept in order and given a number at once. Tests look back at the kept calls by name,
// newest first, and send a delayed answer through the callback found among a call's arguments.
// Which table applies is read from the_profile() at the moment of the call, so the profile must be
// in place before the client asks for anything.
inline profile android_phone(int store = C_ID::common) {
    return {.device = platform::android, .app_version = "1.0.7", .ChannleAppID = store};
}
inline profile iphone(const std::string& app_version = "1.0.7") {
    return {.device = platform::ios, .app_version = app_version};
}

// Owns the global profile for as long as it lives. Where two of these overlap, they must end in
// the reverse order of their making, or the wrong profile is left behind.
class scripted_phone final : public phone {
public:
    // std::exchange puts the new profile in place and hands the old one to before, which the
    // destructor writes back.
    explicit scripted_phone(profile installed) : before(std::exchange(the_profile(), std::move(installed))) {}
    ~scripted_phone() override { the_profile() = before; }

    // Looked up with operator[], so a method without an entry gets one with 0, and call() then
    // returns 0 rather than an empty optional.
    std::map<std::string, int> gives;  // numbers that methods give at once; 0 where nothing is said
    // Lacking a method is not the same as giving 0: call() returns an empty optional for these,
    // and the attempt is not kept, so asked() does not count it.
    std::set<std::string> missing;     // methods that this build of the host lacks
    std::vector<int> vibrations;       // seconds
    std::vector<std::string> crash_reports;

    // Counts over the whole life of this phone, so a test that asks twice must allow for the
    // earlier calls.
    int asked(const std::string& method) const {
        return int(std::ranges::count(calls, method, &phone_call::method));
    }

    // An argument of the latest call.
    template <class Value = std::string>
    Value argument(const std::string& method, std::size_t index) const {
        // An uncalled method, an index past the end and an argument of another type all give a
        // default Value. An empty string therefore does not prove that an empty string was passed.
        const phone_call* call = latest(method);
        if (!call || index >= call->arguments.size()) return {};
        const Value* value = std::get_if<Value>(&call->arguments[index].value);
        return value ? *value : Value{};
    }

    // Answers the latest call of that name, as often as it is told to.
    void answer(const std::string& method, const nlohmann::json& what) const {
        // Points into calls, and is good only until the next call is added, because the vector may
        // then move its elements.
        const phone_call* call = latest(method);
        if (!call) return void(ADD_FAILURE() << method << " was not called");
        // The first callback among the arguments gets the answer, wherever it stands in the list.
        for (const phone_argument& each : call->arguments)
            if (const auto* waiting = std::get_if<phone_callback>(&each.value)) {
                // A copy, because a further call can make the vector grow and destroy the callback
                // while it is still running.
                const phone_callback kept = *waiting;  // the answer may call the phone again
                // The qualified name is needed: this class has an answer() of its own, which hides
                // the one in phone.
                return phone::answer(kept, what);
            }
        ADD_FAILURE() << method << " wants no answer";
    }

    std::optional<int> call(const phone_call& what) override {
        // Comes before the look at missing, so even a method that this build lacks must be in the
        // table and have the right form. A mismatch fails the test but does not stop the call from
        // being kept.
        check(what);
        if (missing.contains(what.method)) return {};
        calls.push_back(what);
        return gives[what.method];
    }
    void vibrate(int seconds) override { vibrations.push_back(seconds); }
    void report_crash(const std::string& error, const std::string&) override {
        crash_reports.push_back(error);
    }

private:
    const phone_call* latest(const std::string& method) const {
        // Searches from the end, so that after two calls of the same name the second one is found.
        const auto found = std::ranges::find(calls.rbegin(), calls.rend(), method, &phone_call::method);
        return found == calls.rend() ? nullptr : &*found;
    }

    // A call that the real host would not find, or would take for another, fails the test.
    static void check(const phone_call& what) {
        const auto& offered = the_profile().is_ios() ? ios_methods() : android_methods();
        std::string form;
        // On iOS arguments are known by name, so their order is of no account. The set sorts the
        // names and drops doubles: "title", "text", "timeline" and "complete" become "complete
        // text timeline title ", with a space after the last name too.
        if (the_profile().is_ios()) {
            std::set<std::string> names;
            for (const auto& each : what.arguments) names.insert(each.name);
            for (const auto& name : names) form += name + " ";
        } else {
            // On Android the class and the order and types of the arguments count. The first eight
            // characters of the class are cut off, and what remains must start with JniHelper or
            // ChannelHelper, as in "JniHelper(I)V" for weixin_login.
            form = java_class(what).substr(8) + java_signature(what);
        }
        const auto method = offered.find(what.method);
        if (method == offered.end())
            ADD_FAILURE() << "this phone has no " << what.method;
        else
            EXPECT_EQ(form, method->second) << what.method;
    }

    static const std::map<std::string, std::string>& ios_methods() {
        // Names must stand in alphabetical order with a space after each, or check() will not find
        // them equal to the form it builds.
        static const std::map<std::string, std::string> methods = {
            {"weixin_install", ""},
            {"weixin_login", "wx_ret "},
            {"weixinShareFromInternet", "complete content img_path timeline title url "},
            {"weixinShareFromTimeimg", "complete img_path timeline "},
            {"weixinShareFromText", "complete text timeline title "},
            {"goToGPSSetting", ""},
            {"is_audio_open_permission", ""},
            {"start_audio_record", "file "},
            {"stop_audio_record", ""},
            {"battery_monitor", "battery_monitor_event "},
            {"close_battery_monitor", ""},
            {"copy_text", "content "},
            {"appleLogin", "applelogin_ret "},
            {"applePay", "appleProductId applepay_ret "},
            {"appleCheck", "applepay_ret "},
        };
        return methods;
    }

    static const std::map<std::string, std::string>& android_methods() {
        static const std::string text = "Ljava/lang/String;", device = "JniHelper", store = "ChannelHelper";
        static const std::map<std::string, std::string> methods = {
            {"weixin_install", device + "()I"},
            {"weixin_login", device + "(I)V"},
            {"weixinShareFromInternet", device + "(" + text + text + text + text + "ZI)V"},
            {"weixinShareFromScreen", device + "(" + text + "Z)V"},
            {"weixinShareFromText", device + "(" + text + text + "Z)V"},
            {"shareSDKText", device + "(" + text + ")V"},
            {"shareSDKImage", device + "(" + text + ")V"},
            {"goToGPSSetting", device + "()V"},
            {"is_audio_open_permission", device + "(I)V"},
            {"start_audio_record", device + "(" + text + ")V"},
            {"stop_audio_record", device + "()V"},
            {"battery_monitor", device + "(I)V"},
            {"close_battery_monitor", device + "()V"},
            {"SetClipBoardInfo", device + "(" + text + ")V"},
            {"restartApp", device + "()V"},
            {"weixin_pay", device + "(" + text + "I)V"},
            {"Alipay_pay", device + "(" + text + "I)V"},
            {"vivo_login", store + "(I)V"},
            {"vivo_out", store + "()V"},
            {"vivo_pay", store + "(II" + text + text + text + text + text + ")V"},
            {"vivo_get_fillname", store + "()I"},
            {"vivo_open_fillname", store + "(I)V"},
            {"vivo_budan", store + "(I)V"},
            {"vivo_budanBack", store + "(I" + text + ")V"},
            {"vivo_exit", store + "()V"},
            {"huawei_login", store + "(I)V"},
            {"huawei_pay", store + "(" + text + "I)V"},
            {"huawei_check", store + "(I)V"},
            {"huawei_agree", store + "()V"},
            {"yyb_login", store + "(II)V"},
            {"yyb_auto_login", store + "(I)V"},
            {"yyb_agree", store + "()V"},
            {"yyb_set_return_login", store + "(I)V"},
            {"yyb_out", store + "()V"},
            {"yyb_buy", store + "(I" + text + ")V"},
        };
        return methods;
    }

    profile before;
    std::vector<phone_call> calls;
};

}  // namespace lumora
