#include "mail/mail_view.h"

#include "core/views/buttons.h"
#include "core/views/texts.h"
#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "mail/mail_manager.h"
#include "widgets/reward_view.h"

namespace lumora {

namespace {

constexpr color unread_color{232, 72, 35}, read_color{127, 86, 53};
constexpr color claimable_color{120, 8, 8}, claimed_color{57, 57, 57};
constexpr float row_gap = 8, body_width = 670;
constexpr const char* slot_pictures[] = {"mail_img_fk.png", "mail_img_coin.png",
                                         "mail_img_hb.png"};  // by good_type

}  // namespace

void mail_view::opened() {
    listen(ui_notify_mail_info, [this] { redraw(); });
    listen(ui_notify_select_mail, [this](which_mail mail) { show_mail(mail.id); });
    listen(ui_notify_mail_reward, [this](const mail_gifts& paid) { rewarded(paid); });
    listen(ui_notify_close_mail_view, [this] { remove(); });

    on_press("bt_close", [this] { remove(); });
    on_press("bt_reward", [this] { mailbox.request_reward(selected); });
    on_press("bt_invite_commit", [this] { answer_invitation(true); });
    on_press("bt_invite_refuse", [this] { answer_invitation(false); });

    list().set_source({.count = [this] { return mailbox.mails().size(); },
                       .row_size = [this](std::size_t) { return list_row_size(); },
                       .make_row = [this] { return make_row(); },
                       .fill = [this](node& row, std::size_t at) { fill_row(row, mailbox.mails()[at]); }});
    mailbox.request_list();
}

void mail_view::uninit() {
    view::uninit();
    mailbox.uninit();
}

void mail_view::redraw() {
    selected = 0;
    get("im_empty").set_visible(mailbox.mails().empty());
    get("panel_mails").set_visible(!mailbox.mails().empty());
    get("text_content_hint").set_visible(true);
    get("layer_content").set_visible(false);
    list().reload();
}

// ---- the list

reuse_list& mail_view::list() { return get<reuse_list>("list_mails"); }

extent mail_view::list_row_size() {
    const extent item = get("item_view").size();
    return {item.width, item.height + row_gap};
}

std::unique_ptr<node> mail_view::make_row() {
    auto row = std::make_unique<node>();
    row->set_size(list_row_size());
    row->adopt(get("item_view").clone()).set_visible(true);
    return row;
}

void mail_view::fill_row(node& row, const mail_record& mail) {
    const bool unread = looks_unread(mail);
    row.set_name("mail_" + std::to_string(mail.id));
    get(row, "img_select").set_visible(mail.id == selected);
    get(row, "img_read").set_visible(!unread);
    get<image>(row, "im_icon").show_picture(unread ? "hall_mail_icon.png" : "hall_mail_read.png");
    api_show_StringWithEllipsis(get<label>(row, "text_title"), mail.title, 24, 220);
    set_text(row, "text_time", mail.when());
    for (const char* text : {"text_title", "text_time"})
        get(row, text).set_color(unread ? unread_color : read_color);
    gt::addWidgetBtnTouchListener(
        get(row, "item_view"), [this, id = mail.id] { select(id); }, gt::press_scale::none);
}

void mail_view::refresh_rows() {
    for (std::size_t at = 0; at < mailbox.mails().size(); ++at) list().refresh_row(at);
}

bool mail_view::looks_unread(const mail_record& mail) const {
    return mail.state == mail_state::not_read && !seen.contains(mail.id);
}

void mail_view::select(std::int64_t id) {
    const mail_record* mail = mailbox.find(id);
    if (!mail || id == selected) return;
    if (looks_unread(*mail)) mailbox.send_read(id);
    seen.insert(id);
    g_mail_mgr->set_select_mail_id(id);
    events().raise(ui_notify_select_mail, {id});
}

// ---- the selected mail

void mail_view::show_mail(std::int64_t id) {
    selected = id;
    refresh_rows();
    const mail_record* mail = mailbox.find(id);
    if (!mail) return;

    get("text_content_hint").set_visible(false);
    get("layer_content").set_visible(true);
    set_text("text_mail_title", mail->title);
    get("im_invite_frame").set_visible(mail->looks_like_invitation());
    get("im_gift_frame").set_visible(!mail->looks_like_invitation() && !mail->gifts.empty());
    show_body(*mail);
    show_gifts(*mail);
    show_claim(*mail);
}

void mail_view::show_body(const mail_record& mail) {
    auto& area = get<scroll_view>("ScrollView");
    auto& body = get<label>("text_content");
    body.set_text(mail.content);

    const float height = mail.gifts.empty() ? 410 : 180;
    const float whole = body.size().height > height ? body.size().height + 20 : height;
    area.set_size({body_width, height});
    area.set_content_size({body_width, whole});
    area.set_offset({});
    body.set_position({0, whole});
}

void mail_view::show_gifts(const mail_record& mail) {
    const float width = get("im_gift_frame").size().width, spacing = 0.3f * width;
    const float first = (width - (float(mail.gifts.size()) - 1) * spacing) / 2;
    for (std::size_t place = 0; place < mail_reward_count; ++place) {
        auto& slot = get<image>("im_gift" + std::to_string(place + 1));
        slot.set_visible(place < mail.gifts.size());
        if (!slot.visible()) continue;

        const auto [type, num] = mail.gifts[place];
        set_text(slot, "text", std::to_string(num) + (type == good_type::fk ? "张房卡" : ""));
        if (std::size_t(type) >= std::size(slot_pictures)) continue;
        slot.show_picture(slot_pictures[type], true);
        slot.set_x(first + float(place) * spacing);
    }
}

void mail_view::show_claim(const mail_record& mail) {
    const bool taken = mail.state == mail_state::reward;
    get<button>("bt_reward").set_enabled(!taken);
    get("bt_reward/label").set_color(taken ? claimed_color : claimable_color);
    set_text("bt_reward/label", taken ? "已领取" : "领取");
}

void mail_view::rewarded(const mail_gifts& paid) {
    if (const mail_record* shown = mailbox.find(selected)) show_claim(*shown);
    refresh_rows();
    open<reward_view>(root_node(), paid.won);
}

void mail_view::answer_invitation(bool agree) {
    const mail_record* mail = mailbox.find(selected);
    if (mail && mail->invites_to_club()) mailbox.answer_invitation(selected, agree);
}

}  // namespace lumora
