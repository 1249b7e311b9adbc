// The button that counts the games to the next red packet, and shakes once one is earned. The lobby, the coin
// hall and the mahjong table each have one.
#pragma once

namespace lumora {

class node;

// From the progress as it was last heard; hidden while the activity doesn't run. The button has
// `img_hb_light`, `img_hb_show`, `img_hb_finish`, `img_hb_num` with `img_hb_num2`, and `node_ani`.
void show_packet_progress(node& img_hb_btn, double seconds_a_turn_of_light);

std::string waiting_red_packet();  // its id; empty when none is earned

// Once that one has been opened, the button is gone until the next progress is heard.
void forget_red_packet(const std::string& id);

}  // namespace lumora
