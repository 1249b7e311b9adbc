// The keypad that finds a member by his number, for the list that opens it.
#pragma once

#include "club/protocol/requests.h"
#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

// `sent` tells the list that a search of its own is under way.
inline void open_member_search(node& parent, member_query query, std::function<void()> sent = {}) {
    const auto search = [query, sent](const std::string& number) {
        if (sent) sent();
        club_api::request_search_member(query, number);
    };
    open<digit_keypad>(parent, keypad_rules{.okFunc = search});
}

}  // namespace lumora
