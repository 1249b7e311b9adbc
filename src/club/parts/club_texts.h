// How the club's screens word rules, members, times and scores.
#pragma once

#include "club/protocol/member_records.h"

namespace lumora {

std::string floor_rule_text(const club_rule_record& rule);   // 红中鬼 4人 8局 6马
std::string card_rule_text(const club_table_record& table);  // 红中鬼/6马/4人

std::string job_text(const club_member_record& member, bool with_partners);
std::string join_source_text(const club_member_record& member);

// Of those whom a log names.
std::string name_in_log(const std::string& name);
std::string id_in_log(const std::string& id);  // (ID:1001)

// Local time, in the form of strftime; empty without a time.
std::string local_time_text(std::optional<std::int64_t> milliseconds, const char* form);
inline constexpr const char* date_over_time = "%Y-%m-%d\n%H:%M";

std::string score_text(std::int64_t score);  // +12, 0, +10.00万

}  // namespace lumora
