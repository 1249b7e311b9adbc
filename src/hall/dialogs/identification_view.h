// The form in which a player proves his real name, as the law asks of games, and the note that explains it.
// Each is owned by the node that it is opened on.
#pragma once

#include "core/views/view.h"

namespace lumora {

// 18 or 15 bytes: digits, of which the last may be a letter.
bool is_identity_number(std::string_view typed);

// What the real-name buttons do: the form, the store's own, or word that it has been done.
void prove_real_name(node& root);

class identification_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/identification";
    static constexpr auto class_name = "identification_view";

    // Null where the store checks names by itself; its own way is opened then.
    static identification_view* show_in(node& root);

    identification_view() { is_easebackout = true; }

    void setCloseBack(std::function<void()> closed) { close_back = std::move(closed); }
    std::string get_name();
    std::string get_account();

    void uninit() override;

private:
    void opened() override;
    void send();
    void see_whether_proved();

    std::function<void()> close_back;
    bool waits = false;          // for the server
    bool may_be_proved = false;  // it has not said yes
};

class ad_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_adview";
    static constexpr auto class_name = "ad_view";

    ad_view() { is_easebackout = true; }

private:
    void opened() override;
};

}  // namespace lumora
