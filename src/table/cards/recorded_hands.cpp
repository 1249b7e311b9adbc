/*
 * Reads card lists from JSON and rebuilds the hands of a recorded round from them. It walks the
 * entries from the first to the wanted one, and a later hand replaces the earlier one of the same
 * seat, so the latest remains. Lists go through `sound_cards` before they are kept.
 */
#include "table/cards/recorded_hands.h"

#include "core/player/replay_content.h"
#include "core/player/room.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int surelord = 2, outcard = 4;  // the same steps in every card game
constexpr std::size_t whole_deck = 54;

void take_hand(std::map<int, card_bytes>& hands, const json& from, std::string_view seat_key) {
    const int seat = read_int(from, seat_key, -1);
    // A step without `handCards` leaves the seat's earlier hand as it was.
    if (seat >= 0 && is_seat(seat) && has(from, "handCards")) hands[seat] = read_cards(from, "handCards");
}

}  // namespace

card_bytes sound_cards(const card_bytes& listed) {
    card_bytes cards;
    for (const int card : listed) {
        if (cards.size() < whole_deck && (card == 0 || GetLogicValue(card) > 0))
            cards.push_back(card);
        else
            log_warning_once("cards: dropped one of a server's list");
    }
    return cards;
}

card_bytes read_cards(const json& from, std::string_view key) {
    card_bytes listed;
    for (const json& entry : read_list(from, key)) {
        const int card = parse_number<int>(read_text(entry)).value_or(-1);
        // Text that is no number and numbers that don't fit a byte both become -1, and are left to
        // `sound_cards`.
        listed.push_back(card >= 0 && card < 256 ? card : -1);
    }
    return sound_cards(listed);
}

std::map<int, card_bytes> recorded_hands(int entry) {
    const json& content = read_list(g_record_data, "content");
    std::map<int, card_bytes> hands;
    // Entry 3 reads the indices 0 to 2. Anything below 1 counts as 1, and a number past the end
    // stops at the last entry.
    for (int i = 0; i < std::min(std::max(entry, 1), int(content.size())); ++i) {
        const int act = read_int(content[i], "act");
        if (i == 0 || act == outcard)
            for (const json& user : read_list(content[i], "users")) take_hand(hands, user, "position");
        else if (act == surelord)
            take_hand(hands, content[i], "zhuangPos");
    }
    return hands;
}

}  // namespace lumora
