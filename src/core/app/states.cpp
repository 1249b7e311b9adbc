// What happens on entering and leaving each state. The screens themselves come from later modules.

#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/app/state_parts.h"
#include "core/events.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "core/views/resources.h"
#include "engine/screen.h"
#include "engine/system/clock.h"

namespace lumora {

namespace {

// The reference is taken before ownership moves to the screen. The node itself stays where it is,
// so callers can go on filling it.
node& make_scene() {
    auto scene = std::make_unique<node>();
    scene->set_size(the_screen().design_size());
    node& made = *scene;
    the_screen().replace_scene(std::move(scene));
    return made;
}

// Base of the states here: whatever a hook makes goes into `parts`, and leaving the state ends it.
// An override of the exit must call this one, or the data objects and the screen are not ended.
class screen_state : public state {
public:
    void on_state_exit() override {
        g_audio->stop_music();
        parts.end();
    }

protected:
    state_parts parts;
};

class login_state final : public screen_state {
    void on_state_enter() override {
        // Comes before the log-in screen is made, so that the screen already finds the defaults
        // stored.
        store_first_defaults();
        hooks().login(parts, make_scene());
    }
    void on_state_in() override { g_audio->termination_music(); }  // a table's; the log-in starts its own

    static void store_first_defaults() {
        // The mark is 0 until the defaults have been written once, and later visits leave the
        // player's own choices alone. It is set last, so a failure in between lets the next visit
        // try again.
        if (user_get_data(initial_user_key, 0) != 0) return;
        set_user_game_background(game_initial_config::game_bg_index);
        set_user_mj_style(game_initial_config::game_mj_style);
        user_storage_data(initial_user_key, 1);
    }
};

class hall_state final : public screen_state {
    void on_state_enter() override { hooks().hall(parts, make_scene()); }
    void on_state_in() override { g_audio->termination_music(); }  // the lobby starts its own
};

// Stands over the finished table, whose results stay in sight and may still look at their data.
class again_state final : public screen_state {
    void on_state_enter() override {
        // Holds on to the objects of the state before, because the results on the table may still
        // read them. They are let go only after this state's own parts have ended.
        finished = the_application().keep_ended();
        // The new screen goes onto the table's scene if there is one; replacing that scene would
        // take the results away.
        node* table = the_screen().next_scene();
        hooks().again(parts, table ? *table : make_scene());
    }
    void on_state_in() override { g_audio->termination_music(); }
    void on_state_exit() override {
        screen_state::on_state_exit();
        for (auto& one : finished) the_application().free_later(std::move(one));
    }

    std::vector<std::shared_ptr<void>> finished;
};

class folder_state : public screen_state {
protected:
    static const game_folder& folder() {
        // Looked up anew at each call, by the game id that the client holds at that moment.
        auto found = hooks().games.find(g_client.game_src_id);
        if (found == hooks().games.end())
            throw std::runtime_error("no table for the game " + g_client.game_src_id);
        return found->second;
    }

    static void on_game_run() {
        const auto& musics = folder().game_musics;
        // An empty list must be caught first, as the upper bound below would be -1. With three
        // pieces the index is drawn from 0 to 2.
        if (musics.empty())
            g_audio->termination_music();
        else
            g_audio->set_game_music_id(musics[random_between(0, int(musics.size()) - 1)]);
    }
};

class game_state final : public folder_state {
    // The folder is found before the scene is made, so an unknown game throws while the old scene
    // still stands.
    void on_state_enter() override { folder().table(parts, make_scene()); }
    void on_state_in() override { on_game_run(); }
};

class record_state final : public folder_state {
    void on_state_enter() override {
        // A game may come without a replay; this is tested before make_scene() replaces what is on
        // the screen.
        if (!folder().replay) throw std::runtime_error("no replay for the game " + g_client.game_src_id);
        folder().replay(parts, make_scene());
    }
    void on_state_in() override {
        on_game_run();
        // Tells the replay's listeners that they may begin, after the music has been chosen.
        constexpr int ready = 1;
        g_notifyer->notify_ui_event(notify_record_logic_set_state, {ready});
    }
};

}  // namespace

// Each call makes a new object, so a stay begins with empty parts. Ids without a state give null,
// which the caller has to expect.
std::shared_ptr<state> make_state(app_state id) {
    switch (id) {
        case app_state::login: return std::make_shared<login_state>();
        case app_state::hall: return std::make_shared<hall_state>();
        case app_state::game: return std::make_shared<game_state>();
        case app_state::record: return std::make_shared<record_state>();
        case app_state::again: return std::make_shared<again_state>();
        default: return nullptr;
    }
}

}  // namespace lumora
