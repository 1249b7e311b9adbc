// Binds a phone to the account, or logs in with one, by a code that comes as an SMS. The answers are heard by
// the data object of the running state. Owned by the screen that opens it.
#pragma once

#include "core/app/timer.h"
#include "core/views/view.h"

namespace lumora {

// `bind_wzq` binds like `bind`; its answer is told apart, for whoever waits for that one.
enum class phone_purpose { log_in, bind, change, bind_wzq };

class login_dialog_view final : public view {
public:
    static constexpr auto layout = "common/dlg/login/login_dialog";
    static constexpr auto class_name = "login_dialog_view";

    explicit login_dialog_view(phone_purpose why);

private:
    void opened() override;
    void name_things();

    void ask_for_picture();
    void keep_picture(const nlohmann::json& code);
    void ask_for_code();
    void log_in();
    void bind();

    void count_down();
    void show_seconds(bool yes);

    std::string phone();
    bool is_phone_sound();  // tells the player when it isn't
    std::string code();

    phone_purpose why;
    std::string sid;          // of the picture code, without which no SMS is sent
    bool wants_code = false;  // the player has pressed before it came
    int seconds_left = 0;
    timer counting;
};

}  // namespace lumora
