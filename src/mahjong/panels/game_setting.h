// The settings of a mahjong table. Each choice is stored at once; a new look closes the dialog, so that the
// player sees it on his table.
#pragma once

#include "core/views/view.h"

namespace lumora::mahjong {

class game_setting final : public view {
public:
    static constexpr auto layout = "game_res/game_old/10000100/game_ty_setting";
    static constexpr auto class_name = "zp_setting";

    game_setting() { is_easebackout = true; }

private:
    struct choice {
        std::string name;  // of its nodes, before their number
        int count;
        int (*get)();
        void (*set)(int);
        std::optional<event<>> look_changed = {};
    };

    void opened() override;
    void offer(const choice& among);
    void choose(const choice& among, int value);
    void setViewSelect(const choice& among);
    void add_switch(const std::string& name, double volume, std::function<void(bool on)> set);
};

}  // namespace lumora::mahjong
