#include "core/app/build_settings.h"

namespace lumora {

bool set_build_setting(std::string_view name, std::string value) {
    using text = std::string build_settings::*;
    static const std::map<std::string_view, text> by_name = {
        {"IP_WEB_CONFIG", &build_settings::IP_WEB_CONFIG},
        {"update_key", &build_settings::update_key},
        {"test_login_password", &build_settings::test_login_password},
        {"im_code", &build_settings::im_code},
        {"down_url", &build_settings::down_url},
        {"UserAgreementUrl", &build_settings::UserAgreementUrl},
        {"PrivacyUrl", &build_settings::PrivacyUrl},
        {"anti_addiction_url", &build_settings::anti_addiction_url},
        {"CourseUrl", &build_settings::CourseUrl},
        {"default_share_url", &build_settings::default_share_url},
        {"default_report_url", &build_settings::default_report_url},
        {"game_share_result_url", &build_settings::game_share_result_url},
        {"invite_share_picture_url", &build_settings::invite_share_picture_url},
        {"kf_mail_address", &build_settings::kf_mail_address},
    };
    if (name == "server_official") {
        the_build().server_official = value != "false";
        return true;
    }
    const auto found = by_name.find(name);
    if (found == by_name.end()) return false;
    the_build().*found->second = std::move(value);
    return true;
}

}  // namespace lumora
