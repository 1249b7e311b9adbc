// What the operators keep in settings.json: the lobby's notice and whom players may turn to. The latest
// answer is held for the whole run; ui_notify_setting tells of each.
#pragma once

namespace lumora {

// An empty text is not given.
struct settings_document {
    std::string gameNotice;
    std::optional<int> updateVersion;  // of the update notice; 0: there is none
    std::string kfWxS;                 // the customer service's two WeChat ids
    std::string kfWxF;
    std::string kfText;
    std::string salesStaffWx;
    std::string salesStaffQrcodeImgAddr;
};
settings_document read_settings_document(const nlohmann::json& from);

void request_settings();

namespace gt {
inline std::optional<settings_document> settingResponse;
}

}  // namespace lumora
