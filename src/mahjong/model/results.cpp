/*
 * Builds a round's outcome from a JSON report and works out from it what one player is told. The
 * round's own fields are read first, then a row for each user, whose person and score come from
 * the same entry. On the finished outcome, one function gathers the horses that concern a given
 * player, and another turns a row's pattern numbers into entries of a fixed table. Lists that are
 * too long throw unreadable, while unknown patterns are merely left out.
 */
#include "mahjong/model/results.h"

#include "core/wire/read_json.h"

namespace lumora::mahjong {

using nlohmann::json;

namespace {

// The pictures of 9 and 10 show what their rows say, whatever their names suggest.
constexpr score_type Add_score_type[] = {
    {1, "自摸", "mj_txt_zm.png", 1},
    {2, "七对", "mj_txt_qd.png", 2},
    {3, "清一色", "mj_txt_qys.png", 3},
    {4, "十三幺", "mj_txt_ssy.png", 4},
    {5, "无鬼", "mj_txt_wg.png", 5},
    {6, "四鬼", "mj_txt_sg.png", 6},
    {QIANG_GANG, "抢杠", "mj_txt_qianggang.png", 7},
    {8, "杠爆", "mj_txt_gb.png", 8},
    {19, "十八罗汉", "mj_txt_sblh.png", 8},
    {9, "天胡", "mj_txt_dh.png", 8},
    {10, "地胡", "mj_txt_th.png", 8},
    {20, "豪华七对", "mj_txt_hhqd.png", 8},
};

player_result player_from_json(room_user user, const json& entry) {
    player_result player;
    player.user = std::move(user);
    player.cards = seat_tiles_from_json(entry);
    player.currentScore = read_integer(entry, "currentScore");
    player.huType = read_int(entry, "huType");
    player.newHuType = read_numbers(entry, "newHuType");
    player.chengBaoType = read_int(entry, "chengBaoType");
    player.fengding = read_int(entry, "fengding");
    player.billingDetails = read_text(entry, "billingDetails");
    player.zhongMapai = read_tiles(entry, "zhongMapai");
    player.maNum = read_int(entry, "maNum");
    return player;
}

// Tiles in hit are kept once, but the counts add up: two players who both hit the same tile, with
// maNum 1 each, give one tile and a count of 2. A player without horses adds nothing, whatever his
// maNum says, and a negative maNum counts as 0.
void add_horses(won_horses& to, const player_result& player) {
    if (player.zhongMapai.empty()) return;
    for (const int code : player.zhongMapai)
        if (!holds(to.hit, code)) to.hit.push_back(code);
    to.count += std::clamp(player.maNum, 0, 1 << 20);  // four of them must not overflow
}

}  // namespace

const player_result* round_outcome::row_of(int userId) const {
    const auto found = std::ranges::find(users, userId, [](auto& row) { return row.user.userId; });
    return found != users.end() ? &*found : nullptr;
}

round_outcome round_outcome_from_json(const json& report) {
    round_outcome made;
    made.huResult = read_int(report, "huResult");
    made.winners = read_numbers(report, "winners");
    made.discard = read_int(report, "discard", no_tile);
    made.discardUserId = read_int(report, "discardUserId", -1);
    made.zhuangPos = read_int(report, "zhuangPos", -1);
    made.currentRound = read_int(report, "currentRound");
    made.totalRound = read_int(report, "totalRound");
    made.fanCard = read_int(report, "fanCard");
    made.piziCard = read_tiles(report, "piziCard");
    made.mapai = read_tiles(report, "mapai");
    const json& users = read_list(report, "users");
    // Checked before a row is built, so the length of a report can't make the outcome grow beyond
    // a table.
    if (users.size() > largest_table) throw unreadable("a result lists more players than a table has");
    // An entry that yields no user is passed over, so there may be fewer rows than entries.
    for (const json& entry : users)
        if (auto user = room_user_from_json(entry))
            made.users.push_back(player_from_json(std::move(*user), entry));
    return made;
}

won_horses GetZhongmaMjs(const round_outcome& round, int my_id) {
    won_horses horses;
    // With a self-drawn win, a draw or no known discarder, the first row that has horses speaks
    // for all, whoever my_id is. An id of 0 or below names nobody.
    if (!round.won_on_anothers_tile() || round.discardUserId <= 0) {
        const auto first =
            std::ranges::find_if(round.users, [](auto& one) { return !one.zhongMapai.empty(); });
        if (first != round.users.end()) add_horses(horses, *first);
    } else if (round.discardUserId == my_id) {
        // He gave the winning tile, so every row's horses concern him: hits with maNum 2 and 3
        // make 5.
        for (const player_result& each : round.users) add_horses(horses, each);
    } else {
        // Anyone else sees only his own horses; if he has none, or no row at all, no_count is set.
        if (const player_result* mine = round.row_of(my_id)) add_horses(horses, *mine);
        horses.no_count = horses.hit.empty();
    }
    return horses;
}

// The pointer goes into a constant table, so it stays valid after the call.
const score_type* GetHutypeData(int id) {
    const auto found = std::ranges::find(Add_score_type, id, &score_type::id);
    return found != std::end(Add_score_type) ? found : nullptr;
}

std::vector<score_type> score_types_of(const player_result& player) {
    std::vector<score_type> known;
    for (const int id : player.newHuType)
        if (const score_type* row = GetHutypeData(id)) known.push_back(*row);
    // Five patterns share the sort value 8, and a stable sort leaves them in the order of
    // newHuType: 20, 1, 8 becomes 1, 20, 8.
    std::ranges::stable_sort(known, {}, &score_type::sort);
    return known;
}

}  // namespace lumora::mahjong
