// Tells a player whose link keeps faltering that the fault lies there: after five bad spells within a minute,
// and only in the first few of such minutes. Owned by the table.
#pragma once

#include "engine/scene/node.h"

namespace lumora::mahjong {

class bad_network_tip {
public:
    explicit bad_network_tip(node& img_web_tips) : img_web_tips(img_web_tips) {}

    void hear_delay(int milliseconds);  // each second

private:
    void startBadNetWorkTips();
    void window_ends();

    node& img_web_tips;
    bool is_bad_time = false;
    int bad_net_time_num = 0;  // in the window that is open; 0: none is
    int show_web_index = 0;    // windows that have ended
    bool has_sub_track = false;
};

}  // namespace lumora::mahjong
