// Lets a player lay nine cards out in three rows, by taps, drags or a recommendation, and hand them in. No
// table opens it today. Owned by the table's scene; the opener says where its two requests go.
#pragma once

#include "core/views/view.h"
#include "doudizhu/dormant/card_frames.h"
#include "doudizhu/dormant/nine_card_hand.h"

namespace lumora::ddz {

inline constexpr event<> ui_notify_close_frmation_card{"ui_notify_close_frmation_card"};

class formation_card final : public view {
public:
    static constexpr auto layout = "game_res/game_old/card_fomat";
    static constexpr auto class_name = "formation_card";

    struct requests {
        std::function<void(const card_bytes& rows)> send_user_showcard;  // nine, the head row first
        std::function<void()> send_user_discard;                         // gives the hand up
    };

    formation_card(card_bytes dealt, requests sender);

private:
    using step = std::function<void()>;

    // formation_card.cpp: what shows, and the buttons
    void opened() override;
    void wire_buttons();
    void init_card_combo();
    void refresh(bool sorted = true);
    void change_btn_state(bool sorted);
    void show_verdict();
    void Legitimacy_ani();
    void select_card_type(int type);
    void send_arrangement();
    void show_busy();

    // formation_moves.cpp: how cards get into the frames and out of them
    void aim_at(const node* frame);
    bool exchange_move_card(int card, vec2 at);
    void panel_touched(const touch& what);
    void exchange_frame_card(node& source, node* target);
    void selectCardToFrame(int way);
    void auto_fly_to_way();
    void cards_fly_to_frames(
        const card_bytes& cards, int way, step landed = [] {});
    void revoke_way_cards(
        int way, step back = [] {});
    void on_select_combo(int number);
    void lay_out(const three_rows& wanted, int stage);
    void after_flight(double seconds, step landed);

    card_bytes dealt;
    requests sender;
    std::optional<nine_card_hand> hand;
    std::optional<card_frames> frames;

    std::array<std::vector<card_bytes>, cards_type::count> card_type;  // that the hand holds
    int last_card_type_index = -1;
    std::size_t card_type_idx = 0;  // which of that type the next press raises

    std::vector<arrangement> card_combo;
    int card_combo_idx = 0;  // from 1, the one that lies there; 0 after a change by hand

    handle<> src_frame, move_frame_card;
    int flights = 0;
    bool card_is_held = false;
};

}  // namespace lumora::ddz
