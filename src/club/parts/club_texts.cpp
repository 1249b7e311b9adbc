/*
 * Builds the wording that the club's screens share, from records and plain values, and keeps no
 * state. Rule texts take seats and rounds from `size_of_room`, so they follow the game as well as
 * its options. Member texts choose by rank, ban and join type, and leave out what the record
 * doesn't tell.
 */
#include "club/parts/club_texts.h"

#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/views/texts.h"
#include "core/views/time_text.h"

namespace lumora {

namespace {

std::string seats(int game, const game_rules& options) {
    return std::to_string(gt::size_of_room(game, options).seats) + "人";
}
std::string rounds(int game, const game_rules& options) {
    return std::to_string(gt::size_of_room(game, options).rounds) + "局";
}
std::string wild_tiles(const game_rules& options) { return gt::getGuiModelStr(options.find("guiMode")); }
std::string horses(int game, const game_rules& options) {
    return gt::getMaModelStr(game, options.find("maMode"));
}

std::string name_on_card(const std::string& name) { return name_in_sentence(name, 16); }

// Only a search by number can be told without an inviter. Any other way gives an empty text when
// his name is missing, and so does an unlisted join type.
std::string how_he_came(const club_member_record& member) {
    if (member.joinType == club_join_type::by_number) return "通过ID搜索";
    if (!member.inviterName) return "";
    const std::string inviter = name_on_card(*member.inviterName);
    if (member.joinType == club_join_type::by_member) return inviter + "邀请进亲友圈";
    if (member.joinType == club_join_type::by_manager) return "管理员" + inviter + "邀请进亲友圈";
    if (member.joinType == club_join_type::by_wechat) return inviter + "微信邀请";
    return "";
}

}  // namespace

// Where `isMjGame` is false, only seats and rounds are told, as in "4人 8局".
std::string floor_rule_text(const club_rule_record& rule) {
    const std::string size = seats(rule.gameId, rule.options) + " " + rounds(rule.gameId, rule.options);
    if (!gt::isMjGame(rule.gameId)) return size;
    return wild_tiles(rule.options) + " " + size + " " + horses(rule.gameId, rule.options);
}

// Unlike the floor's text, this one leaves out the rounds where `isMjGame` is true, and puts the
// seats last.
std::string card_rule_text(const club_table_record& table) {
    if (!gt::isMjGame(table.gameId))
        return seats(table.gameId, table.options) + "/" + rounds(table.gameId, table.options);
    return wild_tiles(table.options) + "/" + horses(table.gameId, table.options) + "/" +
           seats(table.gameId, table.options);
}

// The order decides which word wins. Rank goes before the ban, so a banned manager still reads as
// a manager; the ban goes before partnership, so a banned partner reads 禁止游戏.
std::string job_text(const club_member_record& member, bool with_partners) {
    const bool partner = with_partners && member.is_partner;
    if (member.rank == CLUB_RANK_ID::creater) return "圈主";
    if (member.rank == CLUB_RANK_ID::manager) return partner ? "副馆主&合伙人" : "管理员";
    if (member.banGame) return "禁止游戏";
    return partner ? "合伙人" : "成员";
}

// The heading 加入来源 comes only together with an approver; without one the bare source is returned,
// which may be empty.
std::string join_source_text(const club_member_record& member) {
    const std::string source = how_he_came(member);
    return member.authName ? "加入来源：" + source + "   审批人：" + name_on_card(*member.authName) : source;
}

std::string name_in_log(const std::string& name) { return name_in_sentence(name, 5); }

std::string id_in_log(const std::string& id) { return "(ID:" + id + ")"; }

// Only a missing time gives an empty text; 0 is a time like any other. The division drops the
// fraction, so 61999 becomes 61 seconds.
std::string local_time_text(std::optional<std::int64_t> milliseconds, const char* form) {
    return milliseconds ? time_text(form, *milliseconds / 1000) : "";
}

// The plus is added here for scores above 0 only, so 0 stays bare.
std::string score_text(std::int64_t score) { return (score > 0 ? "+" : "") + format_coins(double(score)); }

}  // namespace lumora
