/*
 * Finds what to show for a refusal and tells which request the refusal answers. For binary
 * messages both go by the current schema through std::visit, since an error number has a meaning
 * only within its own game; load_game_schema() must therefore have run for the game that sent it.
 * JSON answers are judged without a schema, by their `code`, `error` and `users`.
 */
#include "session/messages/game_errors.h"

#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"
#include "session/messages/game_messages.h"
#include "session/messages/game_schemas.h"

namespace lumora {

namespace {

using enum game_error::form;
using enum game_error::effect;

// The usual entry, a box; what follows the text is none unless given.
constexpr game_error told(int error, std::string_view text, game_error::effect then = none) {
    return {error, text, box, then};
}
constexpr game_error floating(int error, std::string_view text) { return {error, text, label}; }

// The punctuation is as the players know it, full width or not.
using mj = proto::mahjong::Response;
// ENOUGH_ERROR is silent and without a text: only its effect counts, so a reader of an entry must
// look at `then` even when there is nothing to show.
constexpr game_error mahjong_errors[] = {
    told(mj::CREATE_TABLE_ERROR, "创建牌桌失败！"),
    told(mj::TABLE_NOTFIND_ERROR, "牌桌不存在！", reconnect_unless_finished),
    told(mj::GAME_START_ERROR, "牌桌已经开始！", ready_in_vain),
    told(mj::USER_IP_SAME_ERROR, "该房间限制同IP加入，请联系房主！"),
    told(mj::GPS_LIMIT_ERROR, "该房间限制玩家位置，请联系房主！"),
    told(mj::TABLE_NO_POSITION_ERROR, "此房间已经人满！"),
    told(mj::NOT_IN_TABLE_ERROR, "未加入此房间！", reconnect_unless_finished),
    told(mj::USER_REARY_ERROR, "当前已经是准备状态或游戏已开始无需准备", ready_in_vain),
    told(mj::USER_READYNUM_ERROE, "玩家人数不足或玩家未准备,请稍后再试！", ready_in_vain),
    told(mj::USER_NORHAVE_CARD, "玩家没有这张牌,或已经出牌了"),
    told(mj::DISCARD_ERROR, "出牌失败,或当前不在您的回合！", reconnect),
    told(mj::USER_DISCARD_NOPASS, "出牌失败，未Pass！", reconnect),
    told(mj::HUPAI_ERROR, "胡牌失败！"),
    told(mj::GANGPAI_ERROR, "杠牌失败！"),
    told(mj::PENGPAI_ERROR, "碰牌失败！"),
    told(mj::PASS_ERROR, "过牌失败！"),
    {mj::WAITING_RESOPNSE, "等待其他玩家响应！", toast},  // a box would hide that his turn has come
    told(mj::CANCELAUTO_ERROR, "取消托管异常！"),
    told(mj::USER_AUTO_STATE_ERROR, "用户已经是未托管状态！", cancel_in_vain),
    told(mj::USER_AUTO_ERROR, "先取消托管！", move_in_vain),
    told(mj::USER_QUIT_ERROR, "玩家退出异常！"),
    told(mj::NOT_ALLOW_QUIT, "游戏已开始,无法退出房间！"),
    told(mj::DISMISS_TABLE_ERROR, "申请解散失败！"),
    told(mj::AGREE_DISMISS_TABLE_ERROR, "提交同意解散失败！"),
    told(mj::RECONNET_ERROR, "重连错误！"),
    told(mj::SEND_MESSAGE_ERROR, "发送信息失败！"),
    told(mj::USER_ONBACK_ERROR, "用户退后台消息！"),
    told(mj::DELAY_CHECK_ERROR, "延时检测异常！"),
    {mj::ENOUGH_ERROR, "", silent, coin_not_enough},
};

// Dou Dizhu's rooms know no trusteeship: nobody would tell its end.
template <class r>
constexpr auto played_for = std::is_same_v<r, proto::doudizhu::Response> ? none : move_in_vain;

// One list for both card games, built anew for each Response because the names are shared while
// the numbers belong to the schema. A name that one of the two lacks would not compile here; such
// a code needs a list of its own, like the one below.
template <class r>
constexpr auto card_errors = std::to_array<game_error>({
    told(r::CREATE_TABLE_ERROR, "创建牌桌失败！"),
    told(r::TABLE_NOT_FIND_ERROR, "牌桌不存在！", reconnect_unless_finished),
    told(r::GAME_START_ERROR, "牌桌已经开始！", ready_in_vain),
    told(r::USER_IP_SAME, "该房间限制同IP加入，请联系房主！"),
    told(r::TABLE_NO_POSITION, "此房间已经人满！"),
    told(r::NOT_IN_TABLE, "未加入此房间！", reconnect_unless_finished),
    told(r::USER_READYNUM_ERROR, "玩家人数不足或玩家未准备,请稍后再试！", ready_in_vain),
    told(r::USER_READY_ERROR, "玩家人数不足或玩家未准备,请稍后再试！", ready_in_vain),
    told(r::USER_NOT_HAVE_CARD, "您当前没有这张牌，请重新刷新", reconnect),
    floating(r::DISCARD_ERROR, "出牌与规则不符，请重新选择"),
    told(r::USER_DISCARD_NO_PASS_ERROR, "出牌失败！"),
    told(r::NOT_ALLOW_QUIT, "无法退出房间！"),
    told(r::WAITING_RESPONSE, "等待其他玩家响应！"),
    told(r::USER_NOTAUTO_ERROR, "用户已经是未托管状态！", cancel_in_vain),
    told(r::USER_QDZ_ERROR, "抢地主失败！"),
    told(r::USER_QDZ_ERROR_2, "分数比当前底分还低！"),
    told(r::USER_QDZ_ERROR_3, "请求的分数非法！"),
    told(r::USER_QDZ_ERROR_4, "还没轮到你抢地主！"),
    told(r::USER_MP_ERROR, "当前游戏模式不支持明牌！"),
    told(r::RE_JOIN_TABLE_ERROR, "重新加入桌子失败！"),
    told(r::USER_NOT_FIND_ERROR, "玩家不存在！"),
    told(r::JOIN_TABLE_ERROR, "加入桌子失败！"),
    told(r::USER_AUTO_ERROR, "先取消托管！", played_for<r>),
    told(r::USER_QUIT_ERROR, "玩家退出异常！"),
    told(r::RECONNET_ERROR, "重连错误！"),
    told(r::SEND_MESSAGE_ERROR, "发送信息失败！"),
    told(r::USER_ONBACK_ERROR, "用户退后台消息！"),
    told(r::DELAY_CHECK_ERROR, "延时检测异常！"),
});

// What only Chu Dadi refuses.
constexpr game_error chudadi_errors[] = {
    floating(proto::chudadi::Response::DISCARD_ERROR_F3, "当前出牌必须包含方块3"),
    floating(proto::chudadi::Response::DISCARD_ERROR_YC, "硬锄玩法有牌能出必须出"),
    {proto::chudadi::Response::ENOUGH_ERROR, "", silent, coin_not_enough},
};

// The first match wins. An unnamed error comes back with its number, an empty text and no effect,
// so callers need no case for "not found".
game_error find(std::span<const game_error> errors, int error) {
    const auto found = std::ranges::find(errors, error, &game_error::error);
    return found == errors.end() ? game_error{error} : *found;
}

game_error find(std::monostate, int error) { return {error}; }
game_error find(mahjong_schema, int error) { return find(mahjong_errors, error); }
game_error find(doudizhu_schema, int error) { return find(card_errors<proto::doudizhu::Response>, error); }
game_error find(chudadi_schema, int error) {
    const auto shared = find(card_errors<proto::chudadi::Response>, error);
    // An empty text counts as not found. Each entry in the shared list therefore needs a text: a
    // silent one would be searched for again among chudadi_errors and its effect lost.
    return shared.text.empty() ? find(chudadi_errors, error) : shared;
}

// The test gets the refusal and its schema's commands, as an empty request.
bool is_refusal_that(const game_message& message, auto test) {
    // Three things must hold before the test is asked: the game has a schema, the message holds
    // that schema's Response, and its error is not 0. Otherwise the answer is false.
    return std::visit(
        [&]<class Schema>(Schema) {
            // Leaves out the alternative for a game without a schema, which has no Response to
            // name.
            if constexpr (requires { typename Schema::Response; })
                if (const auto* said = message.as<typename Schema::Response>(); said && message.error != 0)
                    return test(*said, Schema::Request::default_instance());
            return false;
        },
        current_game_schema());
}

// Some servers always send an `error`: 0 or empty when all is well.
bool names_error(const nlohmann::json& answer) {
    // Must come first: on a const object, operator[] with a missing key is undefined behaviour.
    if (!has(answer, "error")) return false;
    const nlohmann::json& error = answer["error"];
    // For this library null, [] and {} are empty(), but a string is not, even without a character
    // in it; hence the comparison of its own.
    return !error.empty() && error != "" && read_text(error) != "0";
}

}  // namespace

// The text is a view of a literal, so the result can be kept after the call.
game_error find_game_error(int error) {
    return std::visit([&](auto schema) { return find(schema, error); }, current_game_schema());
}

bool is_refusal(const nlohmann::json& answer) {
    constexpr int accepted = 200;
    // A missing `code` reads as 200 and so counts as accepted; 500 is a refusal.
    return read_int(answer, "code", accepted) != accepted;
}

bool refuses_re_entry(const game_message& message) {
    return is_refusal_that(message, []<class Said>(const Said& said, const auto& request) {
        // Compiled only for a schema that has this code, so the same test serves those without it.
        if constexpr (requires { Said::RE_JOIN_TABLE_ERROR; })
            if (said.error() == Said::RE_JOIN_TABLE_ERROR) return true;
        // Enumerators read through an instance, which spares the test naming the schema. Either
        // sign is enough: the command asked, or the kind of error.
        return said.cmd() == request.USER_RECONNECT || said.error() == said.RECONNET_ERROR;
    });
}

bool refuses_re_entry(const nlohmann::json& answer) {
    // {"error":"x"} without users is a refusal here although it has no `code`, which is_refusal()
    // alone would let pass. With users in it, it is none.
    return (names_error(answer) || is_refusal(answer)) && read_list(answer, "users").empty();
}

bool refuses_probe(const game_message& message) {
    return is_refusal_that(message, [](const auto& said, const auto& request) {
        return said.cmd() == request.DELAY_CHECK || said.error() == said.DELAY_CHECK_ERROR;
    });
}

bool may_refuse_probe(const game_message& message) {
    // An unset command cannot be told by cmd(), which then gives the field's default; has_cmd()
    // can. A refusal that names another command is not taken for the probe's, unless its error is
    // DELAY_CHECK_ERROR.
    const auto names_nothing = [](const auto& said, const auto&) { return !said.has_cmd(); };
    return refuses_probe(message) || is_refusal_that(message, names_nothing);
}

std::string_view entry_error_text(int error) {
    // The return type is written out because neither the literal nor the empty braces would give a
    // string_view by deduction.
    return std::visit(
        [&]<class Schema>(Schema) -> std::string_view {
            if constexpr (requires { Schema::Response::LEAGUE_COIN_NO_ENOUGH; })
                if (error == Schema::Response::LEAGUE_COIN_NO_ENOUGH) return "体力不足！！！";
            return {};
        },
        current_game_schema());
}

}  // namespace lumora
