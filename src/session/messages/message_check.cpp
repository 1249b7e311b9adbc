/*
 * Holds a parsed response to the bounds that tables rely on, and trims it where a single player
 * breaks them. keep_in_bounds switches on the command and passes the matching member to a check;
 * commands that a schema does not treat itself fall through to fits_card_table or fits_room, which
 * the schemas share. The checks are built up from seats, codes and lengths. Those that go through
 * players may delete entries and so take the message by mutable reference, while the others only
 * read it. A command that no switch names passes unchecked.
 */
#include "session/messages/message_check.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

namespace mj = proto::mahjong;
namespace ddz = proto::doudizhu;
namespace cdd = proto::chudadi;

constexpr int longest_list = 144;  // tiles of a full set
constexpr int largest_code = 255;  // of a tile or a card

// Only the upper end is tested here and in codes, so that -1 for "no seat" or "no tile" passes.
// Whoever uses such a value as an index must still rule out negative numbers.
bool seats(auto... seat) { return ((seat < largest_table) && ...); }
bool codes(auto... code) { return ((code <= largest_code) && ...); }
bool lengths(const auto&... list) { return ((list.size() <= longest_list) && ...); }

// The length is tested first, so an overlong list is refused without being walked.
bool list_of(const auto& list, auto fits) {
    return lengths(list) && std::all_of(list.begin(), list.end(), fits);
}

bool tiles(const auto&... list) {
    return (list_of(list, [](int code) { return codes(code); }) && ...);
}

// A card that lies face down is a 0: these lists have no use for less.
bool cards(const auto&... list) {
    // Unlike in tiles, a negative number fails: 0 and 255 pass, -1 and 256 do not.
    return (list_of(list, [](int card) { return card >= 0 && codes(card); }) && ...);
}

bool is_there_already(const auto& users, int at) {
    // Ids of 0 or below never count as repeated, so several users without an id can stand side by
    // side.
    const auto is_he = [id = users[at].userid()](const auto& user) { return id > 0 && user.userid() == id; };
    return std::any_of(users.begin(), users.begin() + at, is_he);
}

// The others keep their order: in some answers it is that of the seats.
bool players(auto& message, auto fits) {
    auto& users = *message.mutable_users();
    if (!lengths(users)) return false;
    // The index moves on only past a user who stays, because a deletion brings the next one to the
    // same place. Of repeated ids the first that fits is kept: 7, 8, 7 becomes 7, 8. The seat
    // count is tested after this, so dropped entries do not count against the table.
    for (int at = 0; at < users.size();) {
        if (fits(users[at]) && !is_there_already(users, at)) {
            ++at;
            continue;
        }
        log_warning("game message: dropped user ", users[at].userid());
        users.DeleteSubrange(at, 1);
    }
    return users.size() <= largest_table;
}

// Each has at least the player himself: without them he has no seat, or no hand.
bool seated(auto& message, auto fits) {
    // An empty list is only logged. players accepts it, and the message goes on to the table.
    if (message.users().empty())
        log_warning("game message: ", message.GetDescriptor()->name(), " gives no users");
    return players(message, [&](const auto& user) { return seats(user.position()) && fits(user); });
}

// Where positions are left out, all hands are dealt to seat 0. A watcher has none.
void look_for_own_hand(const auto& deal) {
    const int seat = g_room.my_seat_pos;
    // This only warns and never refuses a message. More or fewer hands than one at the player's
    // own seat are worth a line in the log; an empty list is left to seated, which logs that
    // itself.
    const auto hands =
        std::ranges::count_if(deal.users(), [=](const auto& user) { return user.position() == seat; });
    if (seat >= 0 && hands != 1 && !deal.users().empty())
        log_warning("game message: SEND_CARDS gives ", hands, " hands at the player's position ", seat);
}

// A final result names its players by id alone.
bool fits_standing(auto& over) {
    return players(over, [](const auto&) { return true; });
}

// ---- mahjong

// Of another's hand only the number of tiles counts.
bool hand_of(int userId, const auto& hand, int drawn = 0) {
    // For another player the tile values and the drawn tile go unchecked, so code that reads them
    // must not take them to be within 0 to 255. A list longer than 144 fails for everybody.
    return userId == get_my_id() ? tiles(hand) && codes(drawn) : lengths(hand);
}

bool hints_of(const auto& message) {
    return list_of(message.huhintlist(), [](const mj::HuHintDto& hint) {
        return codes(hint.outcanhucard()) &&
               list_of(hint.hucardmap(), [](const mj::HuCardMap& wins) { return codes(wins.key()); });
    });
}

bool fits_player(const mj::User& user) {
    const bool is_me = user.userid() == get_my_id();
    // The tiles he may use and the win hints are tested for the player himself alone. For others
    // not even the length of these lists is bounded.
    return hand_of(user.userid(), user.remaincards(), user.cardgrab()) && tiles(user.usedcards()) &&
           (!is_me || (tiles(user.canusercards()) && hints_of(user)));
}

bool fits_table(auto& table) {
    // seated stands last because it edits the list: a table that fails on a seat or a tile is
    // refused before any user is dropped. Both the deal and the reconnect snapshot come through
    // here.
    return seats(table.zhuangpos(), table.nextdiscardpos()) && codes(table.fancard(), table.laicard()) &&
           tiles(table.picard()) && seated(table, fits_player);
}

bool fits(mj::UserReconnectResponse& table) {
    return fits_table(table) && seats(table.discardpos()) && codes(table.discard());
}

bool fits(const mj::SendDrawCardsResponse& draw) {
    // canusercards and the hints are tested whoever draws, unlike in fits_player. A failure here
    // refuses the whole draw, as there is no list of users to drop somebody from.
    return hand_of(draw.userid(), draw.drawcarduserremaincards(), draw.card()) &&
           tiles(draw.drawcarduserusedcards(), draw.canusercards()) && hints_of(draw);
}

bool fits(const mj::SendUserDiscardResponse& discard) {
    return hand_of(discard.userid(), discard.discarduserremaincards()) && codes(discard.card()) &&
           tiles(discard.discarduserusedcards());
}

bool fits_kong(const auto& claim) {
    return hand_of(claim.userid(), claim.remaincards()) && tiles(claim.usedcards());
}

bool fits_claim(const auto& claim) { return fits_kong(claim) && hints_of(claim); }

bool fits(mj::SendRoundRecordResponse& round) {
    // Here the tiles of each row are tested, not just the player's own as in hand_of. A row that
    // fails loses its player, while a bad pizicard or mapai refuses the whole record.
    const auto fits_row = [](const mj::User& user) {
        return tiles(user.remaincards(), user.usedcards(), user.zhongmapai()) && lengths(user.newhutype());
    };
    return seats(round.zhuangpos()) && codes(round.discard(), round.fancard()) && lengths(round.winners()) &&
           tiles(round.pizicard(), round.mapai()) && seated(round, fits_row);
}

// ---- the card games

constexpr auto holds_cards = [](const auto& user) { return cards(user.handcards()); };
constexpr auto holds_and_has_played = [](const auto& user) {
    return cards(user.handcards(), user.changecards());
};

bool fits(ddz::UserReconnectResponse& table) {
    // A bad card among leftcards refuses the table; a bad one in a player's hand only drops that
    // player.
    return seats(table.zhuangpos(), table.discardpos(), table.nextdiscardpos(), table.curqdzpos()) &&
           codes(table.godcard()) && cards(table.leftcards()) && seated(table, holds_and_has_played);
}

bool fits(cdd::UserReconnectResponse& table) {
    return seats(table.zhuangpos(), table.discardpos(), table.nextdiscardpos()) &&
           seated(table, holds_and_has_played);
}

bool fits(ddz::SendCardsResponse& deal) {
    return seats(deal.zhuangpos()) && codes(deal.piaopai()) && seated(deal, holds_and_has_played);
}

bool fits(cdd::SendCardsResponse& deal) {
    return seats(deal.zhuangpos(), deal.nextdiscardpos()) && seated(deal, holds_cards);
}

bool fits(const ddz::SendUserQDZResponse& call) { return seats(call.position(), call.nextposition()); }

bool fits(const ddz::SendUserQDZ2Response& landlord) {
    return seats(landlord.position()) && codes(landlord.godcard()) &&
           cards(landlord.leftcards(), landlord.lordhandcards());
}

bool fits(ddz::SendPushRoundResultResponse& round) {
    return seats(round.zhuangpos()) && seated(round, holds_cards);
}

bool fits(cdd::SendPushRoundResultResponse& round) { return seated(round, holds_cards); }

// ---- by command

// What all three schemas call by one name.
template <class Request>
bool fits_room(auto& said, auto fits_user) {
    switch (said.cmd()) {
        case Request::CREATE_TABLE: return seated(*said.mutable_createtableresponse(), fits_user);
        case Request::JOIN_TABLE: return seated(*said.mutable_jointableresponse(), fits_user);
        // The overload is chosen by the schema's snapshot type. The overloads have to be declared
        // above this template: they live in this unnamed namespace, where argument-dependent
        // lookup on the proto types would not find later ones.
        case Request::USER_RECONNECT: return fits(*said.mutable_userreconnectresponse());
        case Request::SEND_GAME_OVER: return fits_standing(*said.mutable_sendgameoverresponse());
        default: return true;
    }
}

template <class Request>
bool fits_card_table(auto& said) {
    // Taking this reference before the switch is harmless for other commands: protobuf returns a
    // default instance when the member is not set.
    const auto& play = said.senddiscardresponse();
    switch (said.cmd()) {
        case Request::SEND_CARDS:
            // The hands are counted before the check, which may drop users and so change the
            // count.
            look_for_own_hand(said.sendcardsresponse());
            return fits(*said.mutable_sendcardsresponse());
        case Request::SEND_DIS_CARD: return seats(play.nextplayer()) && holds_and_has_played(play);
        case Request::SEND_PASS_PAI: return seats(said.sendpasspairesponse().nextplayer());
        case Request::SEND_PUSH_ROUND_RESULT: return fits(*said.mutable_sendpushroundresultresponse());
        default: return fits_room<Request>(said, holds_and_has_played);
    }
}

}  // namespace

bool keep_in_bounds(mj::Response& said) {
    switch (said.cmd()) {
        case mj::Request::SEND_CARDS:
            // As with the card games, the count has to come before fits_table edits the list.
            look_for_own_hand(said.sendcardsresponse());
            return fits_table(*said.mutable_sendcardsresponse());
        case mj::Request::SEND_PAI_DRAW: return fits(said.senddrawcardsresponse());
        case mj::Request::SEND_USER_DISCARD: return fits(said.senduserdiscardresponse());
        case mj::Request::SEND_USER_CHICARD: return fits_claim(said.senduserchicardresponse());
        case mj::Request::SEND_USER_PENGCARD: return fits_claim(said.senduserpengcardresponse());
        case mj::Request::SEND_USER_GANGCARD: return fits_kong(said.sendusergangcardresponse());
        case mj::Request::USER_PASSCARD: return seats(said.userpasscardresponse().nextdiscardpos());
        case mj::Request::SEND_ROUND_RECORD: return fits(*said.mutable_sendroundrecordresponse());
        default: return fits_room<mj::Request>(said, fits_player);
    }
}

bool keep_in_bounds(ddz::Response& said) {
    switch (said.cmd()) {
        case ddz::Request::SEND_USER_QDZ: return fits(said.senduserqdzresponse());
        case ddz::Request::SEND_USER_QDZ2: return fits(said.senduserqdz2response());
        // The landlord calls are this schema's own; plays come next in fits_card_table, and room
        // answers last in fits_room.
        default: return fits_card_table<ddz::Request>(said);
    }
}

bool keep_in_bounds(cdd::Response& said) { return fits_card_table<cdd::Request>(said); }

}  // namespace lumora
