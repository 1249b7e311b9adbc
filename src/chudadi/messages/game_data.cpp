/*
 * Turns each Response into plain records by its cmd and passes them on: the deal, a play, a pass
 * and the round's result as events, the final standing straight into hold_final_result(). The deal
 * and the round's result also write to the shared room users, and do so before their event is
 * raised, so that listeners find seats and figures up to date. Outgoing moves go through send(),
 * which refuses them while may_move() is false.
 */
#include "chudadi/messages/game_data.h"

#include "chudadi/events.h"
#include "chudadi/rules/cards.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "proto/chudadi.pb.h"
#include "session/links/network.h"
#include "session/messages/room_from_message.h"
#include "session/messages/table_requests.h"
#include "table/cards/final_result.h"
#include "table/cards/recorded_hands.h"
#include "table/table_state.h"

namespace lumora::cdd {

using namespace proto::chudadi;

namespace {

// Further lines are dropped in read_result(). The result page fits 6 lines at full size, so 8 are
// drawn at 6/8, that is 0.75.
constexpr std::size_t most_scoring_lines = 8;

// Whatever is no card of this game lies face down: it can be counted, and never chosen.
card_bytes hand_of(const auto& listed) {
    // A byte that strToData() gives no number becomes 0, so the hand keeps its length and order.
    // What exceeds every_card_num is dropped, however long the list is.
    card_bytes cards;
    for (const int card : listed)
        if (std::ssize(cards) < CDD::every_card_num) cards.push_back(CDD::strToData(card).number ? card : 0);
    return cards;
}

std::vector<seat_cards> read_seats(const auto& users) {
    std::vector<seat_cards> seats;
    for (const User& user : users)
        seats.push_back({.position = user.position(),
                         .handCards = hand_of(user.handcards()),
                         .changeCards = hand_of(user.changecards())});
    return seats;
}

round_start read_deal(const SendCardsResponse& from) {
    return {.currentRound = from.currentround(),
            .zhuangPos = from.zhuangpos(),
            .nextDiscardPos = from.nextdiscardpos(),
            .users = read_seats(from.users())};
}

turn_taken read_pass(const auto& from) {
    return {.userId = from.userid(), .nextPlayer = from.nextplayer(), .lastPlayer = from.lastplayer()};
}

turn_taken read_play(const SendDisCardResponse& from) {
    turn_taken play = read_pass(from);
    play.changeCards = hand_of(from.changecards());
    play.handCards = hand_of(from.handcards());
    return play;
}

player_result read_result(const User& from) {
    player_result player;
    player.userId = from.userid();
    player.position = from.position();
    player.nickname = clean_text(from.nickname());
    player.currentScore = from.currentscore();
    player.totalScore = from.totalscore();
    player.coin = from.coin();
    player.handCards = hand_of(from.handcards());
    for (const std::string& line : from.billingdetails())
        if (player.billingDetails.size() < most_scoring_lines)
            player.billingDetails.push_back(clean_text(line));
    player.isChengBao = from.ischengbao();
    return player;
}

// Neither a deal nor a result need speak of it: the server then plays on for whom it played before.
void take_trusteeship(room_user& user, const User& from) {
    if (from.has_isauto()) user.isAuto = from.isauto();
}

// At once, and not when the result opens: by then a ready or a re-entry may have brought newer figures.
void take_into_room(player_result& player, const User& from) {
    room_user* user = get_room_user_by_id(player.userId);
    if (!user) return;
    // Must be read before the two lines below overwrite it: with a total of 40 and a round that
    // brings 5, had is 40 and the room then holds 45. A figure the room does not know counts as 0,
    // while had stays empty for who is not in the room.
    player.had = (is_coin_match() ? user->coin : user->totalScore).value_or(0);
    user->totalScore = player.totalScore;
    user->coin = player.coin;
    take_trusteeship(*user, from);
}

// Who has left since the start was announced is dealt in all the same, and played for.
void take_player(const User& dealt) {
    const auto player = room_user_from_message(dealt);
    if (player && player->userId == get_my_id())
        return g_net->re_entry.request_table_again();  // he has watched
    if (player && panel_of_seat(player->position)) add_room_users_info(*player);
}

// Each dealt seat is matched to a room user by its position. The event comes last, so that its
// listeners already find those whom take_player() has added.
void game_start(const SendCardsResponse& from) {
    for (const User& dealt : from.users())
        if (room_user* user = get_room_user_by_deskid(dealt.position()); !user)
            take_player(dealt);
        else
            take_trusteeship(*user, dealt);
    events().raise(ui_notify_game_start, read_deal(from));
}

void game_round_end(const SendPushRoundResultResponse& from) {
    round_end result;
    // emplace_back() returns the stored record, so had is filled in the very record that is held
    // and raised. The reference is used up before the next emplace_back() may move the records.
    for (const User& user : from.users()) take_into_room(result.users.emplace_back(read_result(user)), user);
    set_room_all_users_state(poker_state::free);
    hold_round_result(result);
    events().raise(ui_notify_scene_single_end_show_ani, result);
}

void game_round_over(const SendGameOverResponse& from) {
    final_standing standing{.time = clean_text(from.time()),
                            .currentRound = from.currentround(),
                            .totalRound = from.totalround(),
                            .users = {}};
    for (const User& user : from.users()) {
        // The list starts at factor 1, so factor 2 is read from index 1. With two entries
        // times_by(2) gives the second, while times_by(3) and times_by(4) give 0 instead of
        // reading past the end.
        const auto times_by = [&](int factor) {
            return factor <= user.lumpsum_size() ? user.lumpsum(factor - 1) : 0;
        };
        standing.users.push_back({.userId = user.userid(),
                                  .nickname = clean_text(user.nickname()),
                                  .totalScore = user.totalscore(),
                                  .values = {user.victorycount(), times_by(2), times_by(3), times_by(4)}});
    }
    hold_final_result(std::move(standing), from.agid(), from.ruleid());
}

// True means handed to the network, not accepted by the server. The command is set here, so a
// caller fills only the part of the request that belongs to it.
bool send(Request::Command cmd, Request request) {
    if (!may_move()) return false;
    request.set_cmd(cmd);
    g_net->ws_request_data(request.SerializeAsString());
    return true;
}

running_round read_json_round(const nlohmann::json& from) {
    running_round round{.discardPos = read_int(from, "discardPos", -1),
                        .nextDiscardPos = read_int(from, "nextDiscardPos", -1),
                        .users = {}};
    for (const auto& user : read_list(from, "users"))
        round.users.push_back({.position = read_int(user, "position", -1),
                               .handCards = hand_of(read_cards(user, "handCards")),
                               .changeCards = hand_of(read_cards(user, "changeCards"))});
    return round;
}

}  // namespace

void game_data::hear_message(const game_message& message) {
    const auto* from = message.as<Response>();
    if (!from) return;
    switch (from->cmd()) {
        case Request::SEND_CARDS: return game_start(from->sendcardsresponse());
        case Request::SEND_DIS_CARD:
            return events().raise(ui_notify_scene_user_play_card, read_play(from->senddiscardresponse()));
        case Request::SEND_PASS_PAI:
            return events().raise(ui_notify_scene_user_play_card, read_pass(from->sendpasspairesponse()));
        case Request::SEND_PUSH_ROUND_RESULT: return game_round_end(from->sendpushroundresultresponse());
        case Request::SEND_GAME_OVER: return game_round_over(from->sendgameoverresponse());
        default: break;
    }
}

// any_cast on a pointer gives null for another type instead of throwing, so both carriers can be
// tried in turn. When room.play holds neither, the round is empty, with both seats at -1.
running_round read_running_round(const room_info& room) {
    if (const auto* answer = std::any_cast<nlohmann::json>(&room.play)) return read_json_round(*answer);
    const auto* from = std::any_cast<UserReconnectResponse>(&room.play);
    if (!from) return {};
    return {.discardPos = from->discardpos(),
            .nextDiscardPos = from->nextdiscardpos(),
            .users = read_seats(from->users())};
}

bool send_user_outcard(const card_bytes& cards) {
    Request request;
    request.mutable_discardrequest()->mutable_outcard()->Assign(cards.begin(), cards.end());
    return send(Request::DIS_CARD, std::move(request));
}

// The reason travels in the score field: 0 when he chose to pass, 1 when he could not beat.
bool request_user_pass(pass_because why) {
    Request request;
    request.mutable_passpairequest()->set_score(int(why));
    return send(Request::PASS_PAI, std::move(request));
}

}  // namespace lumora::cdd
