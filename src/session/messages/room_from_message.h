// Rooms and players of the three schemas, made into the one room model. Their messages bear the same names,
// so that one converter serves them all. A field that a server has left out is its default: 0, not unknown.
#pragma once

#include "core/player/room.h"
#include "core/wire/clean_text.h"

namespace lumora {

// The digits of a room's number; 0 for anything else.
int room_number(const std::string& tableId);

template <class User>
std::optional<room_user> room_user_from_message(const User& from) {
    if (from.userid() <= 0 || from.position() >= largest_table) return {};
    room_user user;
    user.userId = from.userid();
    user.position = std::max(from.position(), -1);
    user.state = from.state();
    user.onLine = from.online();
    user.nickname = clean_text(from.nickname());
    user.headImg = clean_text(from.headimg());
    user.sex = from.sex();
    user.ip = clean_text(from.ip());
    user.agree = from.agree();
    user.totalScore = from.totalscore();
    if constexpr (requires { from.gps(); }) user.gps = clean_text(from.gps());
    if constexpr (requires { from.isauto(); }) user.isAuto = from.isauto();
    if constexpr (requires { from.leaguecoin(); }) user.leagueCoin = from.leaguecoin();
    if constexpr (requires { from.coin(); }) user.coin = from.coin();
    return user;
}

template <class Users>
std::vector<room_user> room_users_from_message(const Users& from) {
    std::vector<room_user> users;
    for (const auto& entry : from)
        if (auto user = room_user_from_message(entry)) users.push_back(std::move(*user));
    return users;
}

// What a table draws itself from. The answers to create and join lack the state of play: nobody has a turn.
template <class Snapshot, class Answer>
Snapshot snapshot_from_message(const Answer& from) {
    if constexpr (std::is_same_v<Snapshot, Answer>) {
        return from;
    } else {
        Snapshot table;
        table.set_tableid(from.tableid());
        table.set_gameid(from.gameid());
        table.set_state(from.state());
        table.set_owner(from.owner());
        table.set_currentround(from.currentround());
        table.set_totalround(from.totalround());
        table.set_gameinfo(from.gameinfo());
        table.set_position(from.position());
        *table.mutable_users() = from.users();
        if constexpr (requires { from.applicant(); }) {
            table.set_applicant(from.applicant());
            table.set_applytime(from.applytime());
            table.set_startapplytime(from.startapplytime());
        }
        table.set_zhuangpos(-1);
        table.set_discardpos(-1);
        table.set_nextdiscardpos(-1);
        return table;
    }
}

// Nothing for an answer that comes without its table.
template <class Snapshot, class Answer>
std::optional<room_info> room_from_message(const Answer& answer) {
    auto from = snapshot_from_message<Snapshot>(answer);
    room_info table;
    table.tableId = room_number(from.tableid());
    table.gameId = from.gameid();
    table.owner = from.owner();
    table.state = from.state();
    table.currentRound = from.currentround();
    table.totalRound = from.totalround();
    table.zhuangPos = std::max(from.zhuangpos(), -1);
    table.position = from.position();
    table.applicant = from.applicant();
    table.applyTime = from.applytime();
    table.startApplyTime = from.startapplytime();
    table.gameInfo = game_rules::parse(from.gameinfo());
    table.users = room_users_from_message(from.users());
    table.play = std::move(from);
    if (table.tableId == 0 && table.users.empty()) return {};
    return table;
}

}  // namespace lumora
