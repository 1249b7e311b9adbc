/*
 * Checks an invitation code and starts the binding to its owner. The keypad writes the code into
 * the label text_invite, and the bind button reads it from there, so the label is the only store
 * of the entry. Sending is left to the derived dialog through send_bind().
 */
#include "activities/invitations/invitation_dialog.h"

#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/wire/parse_number.h"
#include "engine/scene/image.h"
#include "widgets/dialogs/digit_keypad.h"
#include "widgets/sharing/copying.h"

namespace lumora {

void invitation_dialog::opened() {
    on_press("btn_copy", [] { copy_and_tell(std::to_string(get_my_id())); });
    on_press("btn_bind", [this] { bind_entered_code(); });
}

void invitation_dialog::ask_for_code(std::function<void(const std::string&)> entered) {
    open<input_common_view>(root_node(), [this, entered](const std::string& code) {
        set_text("text_invite", code);
        get("label_code_hint").set_visible(false);
        // The default is an empty function, and calling that would throw.
        if (entered) entered(code);
    });
}

void invitation_dialog::bind_entered_code() {
    const std::string code = get<label>("text_invite").text();
    // The number serves only the checks; bind() gets the text as entered, so a leading zero is
    // kept.
    const auto number = parse_number<std::int64_t>(code);
    if (code.empty())
        show_box("请先输入邀请码!");
    else if (!number)
        show_box("请输入正确的邀请码!");
    else if (*number == get_my_id())
        show_box("你不能绑定自己！");
    else
        bind(code);
}

void invitation_dialog::bind(const std::string& code) {
    // Locks the screen before the request is sent, not after.
    events().raise(ui_notify_lock_screen, {.text = "正在绑定中..."});
    send_bind(code);
}

void invitation_dialog::show_inviter(const invited_player& inviter, const std::string& head) {
    node& panel = get("panel_has_bind");
    get("pane_invite").set_visible(false);
    panel.set_visible(true);
    set_text(panel, "label_id", std::to_string(inviter.userId));
    api_show_StringWithEllipsis(get<label>(panel, "label_name"), inviter.nickname, 25, 240);
    // `head` names the image inside the panel, so each dialog can pass the name that its own
    // layout uses.
    show_portrait(get<image>(panel, head), inviter.userId);
}

}  // namespace lumora
