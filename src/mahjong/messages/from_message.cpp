/*
 * Turns the server's protobuf messages into the plain structs that the table plays from. Helpers
 * convert lists, hints and tiles; table_of and claim_of read what several messages share, and the
 * from_message overloads add what belongs to one message alone. A round in progress may also be
 * held as JSON, which snapshot_of hands to another reader.
 */
#include "mahjong/messages/from_message.h"

#include "proto/mahjong.pb.h"
#include "session/messages/room_from_message.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

template <class List>
std::vector<int> numbers(const List& list) {
    // Iterators don't convert to int, so the braces choose the range constructor and copy the
    // whole list instead of making a vector of two.
    return {list.begin(), list.end()};
}

template <class List>
tiles tiles_in(const List& list) {
    return as_tiles(numbers(list));
}

template <class Message>
hu_hints hints_of(const Message& from) {
    hu_hints hints;
    for (const wire::HuHintDto& one : from.huhintlist()) {
        // The reference holds only until the next emplace_back, which may move the list, so each
        // hint is filled before the loop goes on.
        hu_hint& hint = hints.emplace_back(hu_hint{one.outcanhucard(), {}});
        for (const auto& entry : one.hucardmap()) hint.huCardMap.push_back({entry.key(), entry.value()});
    }
    return hints;
}

// For messages that name these fields in their own way, as the pushes for a draw and a discard do.
template <class List>
seat_tiles tiles_of(const std::string& disAct, const List& hand, const List& discards) {
    seat_tiles cards;
    cards.down = read_melds(disAct);
    cards.hand = tiles_in(hand);
    cards.discards = tiles_in(discards);
    return cards;
}

// Fits any message with fields of these three names: a user's row as well as the pushes for peng,
// chi and gang.
template <class Message>
seat_tiles tiles_of(const Message& from) {
    return tiles_of(from.disact(), from.remaincards(), from.usedcards());
}

seat_snapshot seat_of(const wire::User& user) {
    seat_snapshot seat;
    seat.userId = user.userid();
    seat.position = user.position();
    seat.cards = tiles_of(user);
    // Only a positive number is a tile to set apart; otherwise the hand stays as it was read.
    if (user.cardgrab() > 0) seat.cards.set_apart(user.cardgrab());
    seat.isPeng = user.ispeng();
    seat.drawAct = mahjong_generate_tips(user.drawact());
    seat.act = mahjong_generate_tips(user.act());
    seat.huhintList = hints_of(user);
    seat.hasBaoTing = user.hasbaoting();
    seat.canUserCards = tiles_in(user.canusercards());
    return seat;
}

// What a deal and the answer to a re-entry have in common.
template <class Message>
snapshot table_of(const Message& from) {
    // The last discard is not read here: a deal's message goes without it, and snapshot_of adds it
    // for a re-entry.
    snapshot table;
    table.state = from.state();
    table.currentRound = from.currentround();
    table.remainCardsNum = from.remaincardsnum();
    table.zhuangPos = from.zhuangpos();
    table.nextDiscardPos = from.nextdiscardpos();
    // Filled by position, so these three must keep the order of the members of wild.
    table.wild = {from.fancard(), from.laicard(), tiles_in(from.picard())};
    for (const wire::User& user : from.users()) table.users.push_back(seat_of(user));
    return table;
}

// A giver that the message leaves out reads as 0, which is nobody's id.
template <class Message>
claim_move claim_of(const Message& from, int operation) {
    // The caller names the operation, since it follows from the type of the message and not from a
    // field. Tiles, hints and flags are left to the caller too.
    return {.userId = from.userid(),
            .discardUserType = operation,
            .discardUserId = from.discarduserid(),
            .discard = from.discard()};
}

player_result result_of(room_user user, const wire::User& from) {
    player_result player;
    player.user = std::move(user);
    // A room's result need not tell: he keeps what he has. After a coin match he has none left.
    if (!from.has_coin() && !is_coin_match()) player.user.coin.reset();
    player.cards = tiles_of(from);
    player.currentScore = from.currentscore();
    player.huType = from.hutype();
    player.newHuType = numbers(from.newhutype());
    player.chengBaoType = from.chengbaotype();
    player.fengding = from.fengding();
    player.billingDetails = clean_text(from.billingdetails());
    player.zhongMapai = tiles_in(from.zhongmapai());
    player.maNum = from.manum();
    return player;
}

// The counts are taken as the server sent them; nothing is added up here.
player_total total_of(const wire::User& from) {
    return {.userId = from.userid(),
            .nickname = clean_text(from.nickname()),
            .totalScore = from.totalscore(),
            .zimoNum = from.zimonum(),
            .zhongMaNum = from.zhongmanum(),
            .minggangNum = from.minggangnum(),
            .huigangNum = from.huigangnum(),
            .angangNum = from.angangnum(),
            .dianPaoNum = from.dianpaonum()};
}

}  // namespace

snapshot snapshot_of(const room_info& room) {
    // The pointer form of any_cast gives null for another type instead of throwing, so the two
    // kinds of answer can be tried in turn. A room that holds neither yields an empty snapshot.
    if (const auto* answer = std::any_cast<nlohmann::json>(&room.play)) return snapshot_from_json(*answer);
    const auto* answer = std::any_cast<wire::UserReconnectResponse>(&room.play);
    if (!answer) return {};
    snapshot table = table_of(*answer);
    // Somebody who comes back also needs the discard that the table is waiting on.
    table.discardPos = answer->discardpos();
    table.discard = answer->discard();
    return table;
}

// Nothing has been discarded at a deal, so those fields keep their defaults.
snapshot from_message(const wire::SendCardsResponse& deal) { return table_of(deal); }

draw_move from_message(const wire::SendDrawCardsResponse& push) {
    draw_move draw;
    draw.userId = push.userid();
    draw.cards =
        tiles_of(push.drawcarduserdicact(), push.drawcarduserremaincards(), push.drawcarduserusedcards());
    // A number below no_tile is raised to it. Unlike in seat_of, set_apart is called here even
    // when the push names no tile.
    draw.cards.set_apart(std::max(push.card(), no_tile));
    draw.act = mahjong_generate_tips(push.act());
    draw.huhintList = hints_of(push);
    draw.remainCardsNum = push.remaincardsnum();
    draw.hasBaoTing = push.hasbaoting();
    draw.canUserCards = tiles_in(push.canusercards());
    draw.isActionLock = push.isactionlock();
    return draw;
}

discard_move from_message(const wire::SendUserDiscardResponse& push) {
    discard_move discard;
    discard.userId = push.userid();
    discard.card = push.card();
    discard.cards =
        tiles_of(push.discarduserdisact(), push.discarduserremaincards(), push.discarduserusedcards());
    discard.act = mahjong_generate_tips(push.act());
    // Exactly 1 counts; 0 or 2 leaves it false.
    discard.follows_banker = push.taizhuangnum() == 1;
    return discard;
}

claim_move from_message(const wire::SendUserPengCardResponse& push) {
    claim_move claim = claim_of(push, operatortype::peng);
    claim.cards = tiles_of(push);
    claim.huhintList = hints_of(push);
    claim.isLuoDi12Zhang = push.isluodi12zhang();
    return claim;
}

claim_move from_message(const wire::SendUserChiCardResponse& push) {
    claim_move claim = claim_of(push, operatortype::chi);
    claim.cards = tiles_of(push);
    claim.huhintList = hints_of(push);
    return claim;
}

// All kinds of gang share one operation, and only is_concealed tells angang from the rest. No
// hints are read for this claim.
claim_move from_message(const wire::SendUserGangCardResponse& push) {
    claim_move claim = claim_of(push, operatortype::gang);
    claim.cards = tiles_of(push);
    claim.is_concealed = kong_kind(push.type()) == operatortype::angang;
    claim.isLuoDi12Zhang = push.isluodi12zhang();
    return claim;
}

// Brings no tiles, so cards stays at its default; the players' tiles come with the round's record.
claim_move from_message(const wire::SendUserHuCardResponse& push) {
    claim_move claim = claim_of(push, operatortype::hu);
    claim.huResult = push.huresult();
    return claim;
}

round_outcome from_message(const wire::SendRoundRecordResponse& push) {
    // The users start empty because each row has to pass a check before it is added.
    round_outcome round{.huResult = push.huresult(),
                        .winners = numbers(push.winners()),
                        .discard = push.discard(),
                        .discardUserId = push.discarduserid(),
                        .zhuangPos = push.zhuangpos(),
                        .currentRound = push.currentround(),
                        .totalRound = push.totalround(),
                        .fanCard = push.fancard(),
                        .piziCard = tiles_in(push.pizicard()),
                        .mapai = tiles_in(push.mapai()),
                        .users = {}};
    // A row that gives no user is left out, so the list may be shorter than the message's and the
    // two can't be matched by index.
    for (const wire::User& row : push.users())
        if (auto user = room_user_from_message(row)) round.users.push_back(result_of(std::move(*user), row));
    return round;
}

final_record from_message(const wire::SendGameOverResponse& push) {
    final_record room{.owner = push.owner(),
                      .currentRound = push.currentround(),
                      .totalRound = push.totalround(),
                      .time = clean_text(push.time()),
                      .users = {}};
    // Here each row is kept, unlike in a round's outcome, and the order is that of the message.
    for (const wire::User& user : push.users()) room.users.push_back(total_of(user));
    return room;
}

}  // namespace lumora::mahjong
