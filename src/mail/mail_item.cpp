/*
 * Draws one mail into a reusable mailbox row, its read state shown by the icon, a mark and the
 * text colour.
 */
#include "mail/mail_item.h"

#include "core/views/texts.h"

namespace lumora {

namespace {

constexpr color unread_color{232, 72, 35}, read_color{127, 86, 53};

}  // namespace

mail_item::mail_item(std::function<void(std::int64_t)> pressed) {
    use_root = true;
    if (init(layout)) root_node().set_size(row_size);
    set_size(row_size);
    // The id is read at the press, not when the row is made, since show() may have given the row
    // another mail by then.
    on_press("item_view", [this, pressed = std::move(pressed)] { pressed(mail_id); });
}

void mail_item::show(const mail_record& mail, bool unread, bool selected) {
    mail_id = mail.id;
    set_name("mail_" + std::to_string(mail.id));
    get("img_select").set_visible(selected);
    get("img_read").set_visible(!unread);
    get<image>("im_icon").show_picture(unread ? "hall_mail_icon.png" : "hall_mail_read.png");
    api_show_StringWithEllipsis(get<label>("text_title"), mail.title, 24, 220);
    set_text("text_time", mail.when());
    for (const char* text : {"text_title", "text_time"})
        get(text).set_color(unread ? unread_color : read_color);
}

}  // namespace lumora
