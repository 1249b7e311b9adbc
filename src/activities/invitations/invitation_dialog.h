// What both invitation dialogs do: give out the player's own code, and bind him to somebody else's.
#pragma once

#include "activities/events.h"
#include "activities/invitations/invitations.h"
#include "core/views/view.h"

namespace lumora {

class invitation_dialog : public view {
protected:
    invitation_dialog() { is_easebackout = true; }

    void opened() override;
    // The keypad; its digits go into the entry, and then to `entered`.
    void ask_for_code(std::function<void(const std::string& code)> entered = {});
    void bind(const std::string& code);
    void show_inviter(const invited_player& inviter, const std::string& head);

private:
    virtual void send_bind(const std::string& code) = 0;
    void bind_entered_code();
};

}  // namespace lumora
