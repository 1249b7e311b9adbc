// The first screen with buttons: the ways to log in that this phone and its store offer, and the player's
// consent to the terms. Root view of the log-in state.
#pragma once

#include "core/views/view.h"

namespace lumora {

class login_view final : public view {
public:
    static constexpr auto layout = "common/login";
    static constexpr auto class_name = "login_view";

    void uninit() override;

private:
    void opened() override;

    void hear_buttons();
    void show_ways_in();
    void show_test_login();
    void move_picture();

    bool has_agreed() const;
    void agree(bool yes);
    void ask_store_for_consent();
    bool asks_for_consent();  // tells the player what is missing, if anything is

    void test_login();
    void log_in_again();
};

}  // namespace lumora
