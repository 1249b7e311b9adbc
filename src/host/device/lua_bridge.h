// The application's way to the phone it runs on: WeChat, sharing, the microphone, the battery, and Apple's
// sign-in and purchases. On a desktop each call does what little it can. Made by the launcher as
// `g_lua_bridge`.
#pragma once

#include "host/device/lifeline.h"
#include "host/device/phone.h"
#include "host/stores/purchases.h"

namespace lumora {

struct shared_link {
    std::string title;
    std::string content;
    std::string url;
    std::string img_path = {};  // of a thumbnail on this phone
};

struct microphone_permission {
    bool granted = false;
    bool asked_now = false;  // by the system, so that the player's press is over by now
};

struct battery_state {
    int percent = 0;
    int status = 0;  // 2 charging, 4 not charging, 5 full
};

class lua_bridge {
public:
    lua_bridge();
    ~lua_bridge();

    // ---- WeChat. All of it says so in a box when WeChat is missing or too old.

    int is_wx_support();  // 0 when it is there
    void wx_login();      // ends in bridge_notify_wx_response

    // The caller's lock ends when the host tells that the share is over, as not all of them do.
    // `timeline`: to the player's moments, not to a chat.
    void wx_share_image(const shared_link& what, bool timeline, std::function<void()> shared = {});
    void wx_share_invite(const shared_link& what, bool timeline);
    bool wx_share_shot(const std::string& picture, bool timeline);  // whether the phone has taken it
    void wx_share_text(const std::string& text, bool timeline);

    // Builds of a store channel share through the system's own sheet.
    void setShareSdk(bool yes) { share_sdk = yes; }

    // ---- the device

    void open_location() {}  // location is switched off: the app never learns where it is
    void goToGPSSetting();

    void is_audio_open_permission(std::function<void(microphone_permission)> answer);
    void start_audio_record(const std::string& file);
    void stop_audio_record();

    void battery_monitor(std::function<void(battery_state)> changed);
    void close_battery_monitor();  // nothing more is told, even if the phone has said it already

    void copy_text(const std::string& text);
    void phone_shake(int milliseconds);
    void restartgame();
    void open_url(const std::string& url);

    // ---- payments

    bool is_paying = false;       // set by the shop when it starts a payment by WeChat or Alipay
    bool has_applay_pay = false;  // Apple was asked to sell something since the app started

    void wx_pay(const nlohmann::json& order);
    void ali_pay(const nlohmann::json& order);

    void apple_login();  // ends in bridge_notify_wx_response
    void apple_pay(const std::string& product);
    void apple_pay_check();       // asks Apple for a purchase that the server has not heard of
    void apple_pay_http_check();  // offers to send kept receipts again

private:
    bool by_system_sheet() const;
    void share_link(const shared_link& what, bool timeline, phone_callback complete);

    void pay(const char* method, const std::string& order);
    void apple_pay_client(const std::string& product, const std::string& order);
    void apple_pay_http(const purchase_claim& claim, bool again);
    void receipt_checked(const purchase_claim& claim, const nlohmann::json& answer, std::optional<int> code);
    void send_kept_receipts();

    bool share_sdk = false;
    purchases apple_orders{apple_purchase_keys};
    lifeline life;
    lifeline watching_battery;
};

inline lua_bridge* g_lua_bridge = nullptr;

}  // namespace lumora
