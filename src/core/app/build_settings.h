// What differs between builds: hosts, pages, passwords, keys. Each starts as the CMake variable LUMORA_NAME
// says, which the build makes for every member below, and can be set at start. Nothing here is ever read from
// the folders that updates write. An empty one means that the thing it belongs to is off.
#pragma once

namespace lumora {

struct build_settings {
    std::string IP_WEB_CONFIG;    // entry host, with an optional port
    bool server_official = true;  // players' own servers; log-in and room creation offer more on the others
    int DEBUG = 0;                // 0 quiet, 1 some diagnostics, 2 all of them
    std::string update_key;       // public key that vouches for the list of modules

    std::string test_login_password;  // of the desktop's test log-in
    std::string im_code;              // picture code that goes with a request for an SMS code

    // Pages that open when the entry configuration names none.
    std::string down_url;  // where the app is downloaded
    std::string UserAgreementUrl;
    std::string PrivacyUrl;
    std::string anti_addiction_url;
    std::string CourseUrl;
    std::string default_share_url;
    std::string default_report_url;
    std::string default_promotion_url;

    std::string game_share_result_url;
    std::string invite_share_picture_url;
    std::string club_share_picture_url;
    std::string kf_mail_address;
    std::string kefu_host;  // of the customer service's chat page
    std::string kefu_key;   // by which that page knows this edition
};

build_settings& the_build();

// By the names above, as a command line gives them; false when there is none of that name.
bool set_build_setting(std::string_view name, std::string value);

}  // namespace lumora
