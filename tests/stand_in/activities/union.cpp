// An agents' union of 40 members, of whom every second one is a partner, and the player's points in it.
#include "stand_in/activities/activities.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int member = 1, partner = 9, promoter = 10;
constexpr int parent = 1002, points_a_card = 100;

// What the union's routes read and change, except for the player's own rank, which is kept in
// stand_in_union.
struct union_book {
    json members = json::array();
    int points = 1280;
    int cards_exchanged = 36;

    union_book() {
        constexpr const char* families[] = {"陈", "李", "黄", "梁", "林", "吴", "何", "罗"};
        constexpr const char* callings[] = {"师傅", "阿姨", "老板", "同学", "家的常胜将军"};
        // Everything follows from the index, so each run has the same members. Eight families and
        // five callings repeat together only after 40, so no two nicknames are alike. The days
        // stay between 10 and 30 and so need no leading zero. Odd indexes are partners: 3001 is a
        // plain member, 3002 a partner.
        for (int one = 0; one < 40; ++one)
            members.push_back({{"userId", 3001 + one},
                               {"nickname", std::string(families[one % 8]) + callings[one % 5]},
                               {"joinTime", "2025-03-" + std::to_string(10 + one % 20)},
                               {"loginTime", "2025-06-" + std::to_string(30 - one % 20)},
                               {"todayContribution", one * 7 % 30},
                               {"totalContribution", 2000 - 43 * one},
                               {"preWeekReach", one % 4},
                               {"preWeekUnderLine", 4 + one % 3},
                               {"totalReach", 6 + one % 9},
                               {"totalUnderLine", 15 + one},
                               {"unionStatus", int(one % 3 > 0)},
                               {"vip", int(one % 4 == 1)},
                               {"unionRank", one % 2 ? partner : member}});
    }
};

// Makes numbers that differ by period, so that mixed-up fields show. With `times` 1, today has 1
// and 3, yesterday 2 and 6, and preMonth 5 and 15; with 2 they double.
json reach(int times) {
    json told;
    int count = 0;
    for (const std::string period : {"today", "yesterday", "preWeek", "thisMonth", "preMonth"}) {
        // The count rises here and is used again in the next line, so the two must stay in this
        // order.
        told[period + "Reach"] = ++count * times;
        told[period + "UnderLine"] = count * times * 3;
    }
    return told;
}

// Servers send some parts as objects and some as texts of them.
json income(stand_in_hall& hall, const web_question&) {
    const auto& book = hall.ledger<union_book>();
    const json profit = {{"todayProfit", 24},
                         {"yesterdayProfit", 60},
                         {"sevenDayProfit", 315},
                         {"thisMonthProfit", 980},
                         {"preMonthProfit", 1420}};
    return agreed({{"profit", profit.dump()},
                   {"unionReach", reach(1)},
                   {"unionUnderReach", reach(2).dump()},
                   {"userPoint", book.points},
                   {"canDuiCard", book.points / points_a_card},
                   {"exchangeCount", book.cards_exchanged},
                   {"firstCoinFl", 30},
                   {"firstDiamondFl", 20},
                   {"secondCoinFl", 8},
                   {"secondDiamondFl", 5}});
}

// Changes as many points as make whole cards and keeps the rest. 1280 points give 12 cards and
// leave 80, and the count of exchanged cards goes from 36 to 48. Asking again is refused, as 80
// points make no card.
json exchange_points(stand_in_hall& hall, const web_question&) {
    auto& book = hall.ledger<union_book>();
    // The same division as for `canDuiCard` in income, so the player gets as many cards as were
    // shown.
    const int cards = book.points / points_a_card;
    if (cards == 0) return refused("积分不够兑换房卡");
    book.points -= cards * points_a_card;
    book.cards_exchanged += cards;
    hall.me().diamond += cards;
    return agreed();
}

// Any rank other than promoter and partner is worded as a plain member.
json card_of(const stand_in_player& who, int rank) {
    return {{"userId", who.userId},
            {"nickname", who.nickname},
            {"parentCode", parent},
            {"unionRank", rank},
            {"unionRankName", rank == promoter  ? "推广员"
                              : rank == partner ? "合伙人"
                                                : "成员"}};
}

// The parent must be among the hall's players, or else at() throws.
json cards(stand_in_hall& hall, const web_question&) {
    return agreed({{"myCard", card_of(hall.me(), hall.ledger<stand_in_union>().my_rank)},
                   {"parentCard", card_of(hall.players.at(parent), promoter)},
                   {"qrCodeImg", hall.web.url("/pictures/qr/union.png")}});
}

// Serves both lists and tells them apart by the end of the path.
json people(stand_in_hall& hall, const web_question& asked) {
    const bool only_partners = asked.path.ends_with("PartnerList");
    // 0, which also stands for a missing or unreadable number, means no search.
    const int sought = number_asked(asked, "searchUser");
    json found = json::array();
    // Both conditions must hold, so a search for 3001 among the partners finds nobody, though the
    // full list has that member.
    for (auto& one : hall.ledger<union_book>().members)
        if ((!only_partners || one["unionRank"] == partner) && (!sought || one["userId"] == sought))
            found.push_back(one);
    // `total` counts all that were found, not just those on the page. A search is answered whole,
    // so it needs no page or limit; without a search, a missing limit gives an empty page.
    return agreed({{"total", found.size()}, {"users", sought ? found : page_asked(asked, found)}});
}

// Serves setVip and setPartner, and goes by the field that was sent, not by the path. A partner is
// made vip as well.
json promote(stand_in_hall& hall, const web_question& asked) {
    const bool to_partner = asked.query.contains("partnerId");
    // The members must be taken by reference, or else the change would be made to a copy and lost.
    for (auto& one : hall.ledger<union_book>().members) {
        if (one["userId"] != number_asked(asked, to_partner ? "partnerId" : "vipId")) continue;
        one["vip"] = 1;
        if (to_partner) one["unionRank"] = partner;
        return agreed();
    }
    return refused("没有这位成员");
}

// Only the code 1002 is accepted. The rank becomes that of a member whatever it was before.
json join(stand_in_hall& hall, const web_question& asked) {
    if (number_asked(asked, "parentCode") != parent) return refused("邀请码不存在");
    hall.ledger<stand_in_union>().my_rank = member;
    return agreed();
}

}  // namespace

void serve_union(stand_in_hall& hall) {
    serve_json(hall, "/api/union/getUnionUserInfo", [](stand_in_hall& hall, const web_question&) {
        return agreed({{"unionRank", hall.ledger<stand_in_union>().my_rank}});
    });
    serve_json(hall, "/api/union/getUnionProfitInfo", income);
    serve_json(hall, "/api/exchangeDiamondPoint", exchange_points);
    serve_json(hall, "/api/union/getMyCardInfo", cards);
    serve_json(hall, "/api/union/getMyPartnerList", people);
    serve_json(hall, "/api/union/getUnderLineMember", people);
    serve_json(hall, "/api/union/setVip", promote);
    serve_json(hall, "/api/union/setPartner", promote);
    serve_json(hall, "/api/union/bindUser", join);
    // This answer is built once, here, and not for each question as the routes above are.
    hall.web.answer("/api/querySalesStaffInfo",
                    agreed({{"salesStaffWx", "lumora_agent"},
                            {"salesStaffQrcodeImgAddr", hall.web.url("/pictures/qr/agent.png")}}));
}

}  // namespace lumora
