// What the lobby and the coin hall both have: the player's balances, the red packet that he plays towards, a
// quick start that calls for a press, and a sky that lives.
#pragma once

#include "core/views/view.h"

namespace lumora {

class clip;

class hall_screen : public view {
public:
    void uninit() override;

protected:
    void on_click(const std::string& name, std::function<void()> clicked);  // grows under the finger

    // Shows the three, keeps them up to date, and leads from each to where there is more of it.
    void add_balances();
    virtual void update_coin();

    void add_quick_start(std::function<void()> pressed);
    void name_quick_start(int game_id);

    void add_red_packet();  // and follows the progress
    virtual void checkShowHbBtn();

    clip* decorate(const std::string& button, const std::string& file, const std::string& movement,
                   vec2 off = {});
    void rest_between_cycles(clip* moving, double seconds);

    // Made when the game first runs the red-packet activity.
    static void show_activity_tag(node& on, int game_id, const std::string& picture, vec2 at);

    void add_sky(node& background);
    void add_glints(node& on, vec2 at);

private:
    void update_diamond();
    void update_liquan();
    void press_red_packet();
};

}  // namespace lumora
