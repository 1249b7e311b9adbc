/*
 * Shows the mailbox and lets the player read mails, claim gifts and answer invitations. A pressed
 * row goes through select(), which raises ui_notify_select_mail; show_mail() hears it and fills
 * the right side. The selection is kept as an id and looked up in the mailbox at each use, because
 * a new list may replace or drop the record. An id of 0 means that no mail is selected.
 */
#include "mail/mail_view.h"

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "mail/mail_item.h"
#include "mail/mail_manager.h"
#include "session/web/keep_true.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

namespace {

constexpr color claimable_color{120, 8, 8}, claimed_color{57, 57, 57};
constexpr float title_middle = 580, title_height = 76, rule_y = 536, body_top = 520;
constexpr float body_width = 670, body_height = 410, body_height_over_gifts = 180;
constexpr const char* slot_pictures[] = {"mail_img_fk.png", "mail_img_coin.png",
                                         "mail_img_hb.png"};  // by good_type

}  // namespace

// The listeners are in place before the first request, so that its answer finds them.
void mail_view::opened() {
    listen(ui_notify_mail_info, [this] { redraw(); });
    listen(ui_notify_select_mail, [this](which_mail mail) { show_mail(mail.id); });
    listen(ui_notify_mail_reward, [this](const mail_gifts& paid) { rewarded(paid); });
    listen(ui_notify_close_mail_view, [this] { remove(); });

    on_press("bt_close", [this] { remove(); });
    on_press("bt_reward", [this] { mailbox.request_reward(selected); });
    on_press("bt_invite_commit", [this] { answer_invitation(true); });
    on_press("bt_invite_refuse", [this] { answer_invitation(false); });

    set_up_list();
    mailbox.request_list();
    keep_true(*this, [this] { mailbox.request_list(); });
}

void mail_view::uninit() {
    view::uninit();
    mailbox.uninit();
}

// Whoever reads is left to it.
void mail_view::redraw() {
    const mail_record* read = mailbox.find(selected);
    // A mail that the new list lacks can't stay selected; the hint then takes the place of its
    // content.
    if (!read) selected = 0;
    get("im_empty").set_visible(mailbox.mails().empty());
    get("panel_mails").set_visible(!mailbox.mails().empty());
    get("text_content_hint").set_visible(!read);
    get("layer_content").set_visible(read);
    // Only the claim button follows the new record. Title, body and scroll position stay as
    // show_mail() left them.
    if (read) show_claim(*read);
    list().reload();
}

// ---- the list

reuse_list& mail_view::list() { return get<reuse_list>("list_mails"); }

void mail_view::set_up_list() {
    const auto fill = [this](node& row, std::size_t at) {
        const mail_record& mail = mailbox.mails().at(at);
        // The cast holds because make_row below makes nothing but mail_item rows.
        static_cast<mail_item&>(row).show(mail, looks_unread(mail), mail.id == selected);
    };
    list().set_source(
        {.count = [this] { return mailbox.mails().size(); },
         .row_size = [](std::size_t) { return mail_item::row_size; },
         .make_row = [this] { return std::make_unique<mail_item>([this](std::int64_t id) { select(id); }); },
         .fill = fill});
}

void mail_view::refresh_rows() {
    for (std::size_t at = 0; at < mailbox.mails().size(); ++at) list().refresh_row(at);
}

// Either the server's state or a selection in this dialog is enough to make a row look read.
bool mail_view::looks_unread(const mail_record& mail) const {
    return mail.state == mail_state::not_read && !seen.contains(mail.id);
}

void mail_view::select(std::int64_t id) {
    const mail_record* mail = mailbox.find(id);
    // A press on the mail that is already open does nothing, so its text isn't scrolled back.
    if (!mail || id == selected) return;
    // This has to be asked before the id goes into `seen`; afterwards the mail looks read and the
    // server would never be told.
    if (looks_unread(*mail)) mailbox.send_read(id);
    seen.insert(id);
    g_mail_mgr->set_select_mail_id(id);
    events().raise(ui_notify_select_mail, {id});
}

// ---- the selected mail

void mail_view::show_mail(std::int64_t id) {
    // Set before the rows are refreshed, since they compare their mail with it to show the
    // selection frame.
    selected = id;
    refresh_rows();
    const mail_record* mail = mailbox.find(id);
    if (!mail) return;

    get("text_content_hint").set_visible(false);
    get("layer_content").set_visible(true);
    get("im_invite_frame").set_visible(mail->looks_like_invitation());
    get("im_gift_frame").set_visible(!mail->looks_like_invitation() && !mail->gifts.empty());
    // The title is laid out first: what it returns is the height that the body has to give up.
    show_body(*mail, show_title(*mail));
    show_gifts(*mail);
    show_claim(*mail);
}

// Two lines fit above the rule; more push it down, by as much as is returned.
float mail_view::show_title(const mail_record& mail) {
    auto& title = get<label>("text_mail_title");
    title.set_text(mail.title);
    // A title 114 high is 38 over the limit: its middle drops from 580 to 561 and the rule from
    // 536 to 498, while its top edge stays at 618.
    const float more = std::max(0.f, title.size().height - title_height);
    title.set_y(title_middle - more / 2);
    get("title_line").set_y(rule_y - more);
    return more;
}

void mail_view::show_body(const mail_record& mail, float lower) {
    auto& area = get<scroll_view>("ScrollView");
    auto& body = get<label>("text_content");
    body.set_text(mail.content);

    const float room = mail.gifts.empty() ? body_height : body_height_over_gifts;
    // With gifts and a title that took 38, 142 of the 180 are left. However long the title, one
    // line of text stays visible.
    const float height = std::max(room - lower, body.style().line_height);
    // Text 200 high in an area of 142 makes the content 220, with some space at its end. Text that
    // fits makes it as high as the area, so there is nothing to scroll.
    const float whole = body.size().height > height ? body.size().height + 20 : height;
    area.set_y(body_top - lower);
    area.set_size({body_width, height});
    area.set_content_size({body_width, whole});
    // Drops the offset to which the mail before was scrolled.
    area.set_offset({});
    body.set_position({0, whole});
}

// Those that have a slot stand in the middle; the rest are paid with them.
void mail_view::show_gifts(const mail_record& mail) {
    const float width = get("im_gift_frame").size().width, spacing = 0.3f * width;
    const std::size_t shown = std::min<std::size_t>(mail.gifts.size(), mail_reward_count);
    // With a frame 600 wide the spacing is 180: three gifts stand at 120, 300 and 480, a single
    // one at 300. The count becomes a float before 1 is taken off, so that 0 doesn't wrap round.
    const float first = (width - (float(shown) - 1) * spacing) / 2;
    for (std::size_t place = 0; place < mail_reward_count; ++place) {
        auto& slot = get<image>("im_gift" + std::to_string(place + 1));
        slot.set_visible(place < shown);
        if (!slot.visible()) continue;

        const auto [type, num] = mail.gifts[place];
        set_text(slot, "text", std::to_string(num) + (type == good_type::fk ? "张房卡" : ""));
        // As an unsigned number a negative type is large too, so one comparison catches both ends
        // and the jb picture stands in.
        const bool is_known = std::size_t(type) < std::size(slot_pictures);
        slot.show_picture(slot_pictures[is_known ? type : good_type::jb], true);  // as in the award pop-up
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
    // The gifts may be those of a mail that is no longer selected, so the button is drawn from the
    // selected record and not from `paid`.
    if (const mail_record* shown = mailbox.find(selected)) show_claim(*shown);
    refresh_rows();
    open<reward_view>(root_node(), paid.won);
}

void mail_view::answer_invitation(bool agree) {
    const mail_record* mail = mailbox.find(selected);
    // The insertion comes last, so only an invitation that is really sent is marked. While the
    // mark stands, a further press of either button is ignored.
    if (!mail || !mail->invites_to_club() || !answering.insert(selected).second) return;
    // The id is captured by value, since another mail may be selected when the request ends.
    mailbox.answer_invitation(selected, agree,
                              while_it_lasts(*this, [this, id = selected](bool) { answering.erase(id); }));
}

}  // namespace lumora
