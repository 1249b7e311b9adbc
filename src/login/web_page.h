// A page of the web inside the app, under a title. Phones alone have it; opened by openUrlWebView, and owned
// by the node that it was asked for on.
#pragma once

#include "core/views/view.h"

namespace lumora {

// Lays the page over the place of a node, until the phone is told to close it. False for an address
// that is not of the web.
bool show_web_page_in(const node& place, const std::string& url);

class WebviewDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/login/webView_dlg";
    static constexpr auto class_name = "WebviewDlg";

    WebviewDlg(std::string url, std::string title) : url(std::move(url)), title(std::move(title)) {}

    void uninit() override;

private:
    void opened() override;

    std::string url;
    std::string title;  // empty: the layout's own
};

}  // namespace lumora
