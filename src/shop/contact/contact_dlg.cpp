/*
 * Fills two rows of ids and a text from the settings document. opened shows what is held at once
 * and asks for the settings anew; ui_notify_setting then runs show_settings again, so filling the
 * rows and sizing the dialog must bear repetition.
 */
#include "shop/contact/contact_dlg.h"

#include "core/app/build_settings.h"
#include "engine/controls/layout.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/text.h"
#include "host/stores/channel_manager.h"
#include "shop/events.h"
#include "shop/settings_document.h"
#include "widgets/sharing/copying.h"

namespace lumora {

namespace {

constexpr float least_height = 90, greatest_height = 300;  // of the text

struct contacts {
    std::vector<std::string> ids;
    std::string text;
};

contacts known_contacts() {
    if (!gt::settingResponse) return {};
    const auto& settings = *gt::settingResponse;
    contacts known{{settings.kfWxS, settings.kfWxF}, settings.kfText};
    if (ChannelMgr->isChannelLogin())
        known = {{the_build().kf_mail_address}, "举报、投诉或反馈游戏问题请发邮件到客服邮箱"};
    // With the gaps closed, the ids {"", "b"} put "b" into the first row and hide the second.
    std::erase(known.ids, "");
    return known;
}

}  // namespace

void ContactDlg::opened() {
    listen(ui_notify_setting, [this] { show_settings(); });
    on_press("bt_close", [this] { remove(); });
    show_settings();
    request_settings();
}

void ContactDlg::show_settings() {
    const auto [ids, text] = known_contacts();
    fill_row("pane_item_1", ids.empty() ? "" : ids[0]);
    fill_row("pane_item_2", ids.size() < 2 ? "" : ids[1]);
    get("pane_item_2").set_visible(ids.size() > 1);
    if (!ids.empty() && !text.empty()) show_text(text);
}

// The dialog grows with it, as far as the screen reaches; then it scrolls.
void ContactDlg::show_text(const std::string& text) {
    auto& area = get<scroll_view>("scroll_content");
    auto& words = get<label>("label_content");
    words.set_text(text);
    const float height = std::clamp(words.size().height, least_height, greatest_height);
    node& dialog = get("auto_bg");
    // The dialog changes by the difference from the area's present height, so this must come
    // before the area is resized. With an area of 120 and a text of 500, height is 300 and the
    // dialog grows by 180; a second run adds 0. The content stays 500 high and scrolls.
    dialog.set_size({dialog.size().width, dialog.size().height + height - area.size().height});
    arrange_layout(dialog);
    area.set_size({area.size().width, height});
    area.set_content_size({area.size().width, std::max(height, words.size().height)});
    area.set_offset({});
    words.set_y(area.content().size().height / 2);
}

void ContactDlg::fill_row(const std::string& row, const std::string& id) {
    auto& shows = get<label>(row + "/label_id");
    shows.set_text(id);
    // The id is captured by value, since the list it came from ends with show_settings.
    on_press(row + "/btn_copy", [id] {
        if (!id.empty()) copy_and_tell(id);
    });

    if (!ChannelMgr->isChannelLogin()) return;
    get(row + "/img_wx").set_visible(false);
    shows.set_font_size(28);
    shows.set_x(60);
}

}  // namespace lumora
