// The union's first tab: what the downline has brought, and the player's points and rights.
#include "activities/union/aliance_main.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "session/web/ask.h"

namespace lumora {

namespace {

std::string rights_line(const std::string& who, const union_rights& rights) {
    return who + "购房卡获" + rights.coinFl + "%积分，购金币获" + rights.diamondFl + "%积分奖励";
}

}  // namespace

void AlianceMain::request_income() {
    lock_screen(10);
    // The answer comes back as ui_notify_getunion_profit_success, which opened() ties to
    // refesh_myunion_profit().
    ask_web("aliance_get_union_profit", "api/union/getUnionProfitInfo");
}

void AlianceMain::refesh_myunion_profit(const union_income& told) {
    const int rank = get_my_salesStaff();
    // A partner's figures go into im_item_p, and those of other ranks into im_item_m.
    node& panel = get(rank == union_rank::partner ? "im_item_p" : "im_item_m");
    for (node* part : {&panel, &get("node_point"), &get("node_interest")}) part->set_visible(true);
    show_periods(panel, "", told.profit, "积分");
    show_periods(panel, "_m", told.unionReach);
    get(panel, "row_partners").set_visible(rank == union_rank::promoter);
    // The "_p" labels are filled only for a promoter, the one rank whose row_partners is shown.
    if (rank == union_rank::promoter) show_periods(panel, "_p", told.unionUnderReach);

    set_text("lable_my_point", told.userPoint);
    set_text("lable_my_card", told.canDuiCard + "张房卡");
    set_text("lable_card", told.exchangeCount + "张房卡");
    // A booked exchange raises an event on which request_income() runs again, so the points and
    // cards set above are renewed from the server.
    on_press("Button_change", request_point_exchange);
    show_rights(told);
}

void AlianceMain::show_periods(node& panel, const std::string& row, const by_period& figures,
                               const std::string& unit) {
    // The names follow the order of by_period and must stay as many as its five entries: period 1
    // with row "_m" writes figures[1] into "label_yestoday_m".
    constexpr const char* labels[] = {"label_today", "label_yestoday", "label_seven", "label_month",
                                      "label_last_month"};
    for (std::size_t period = 0; period < figures.size(); ++period)
        set_text(panel, labels[period] + row, figures[period] + unit);
}

// The two levels are independent: either may be missing, and its line is then hidden. Text_status
// is written only when the first level is there.
void AlianceMain::show_rights(const union_income& told) {
    get("Text_204").set_visible(told.first.has_value());
    get("Text_205").set_visible(told.second.has_value());
    if (told.second) set_text("Text_205", rights_line("2.二级成员", *told.second));
    if (!told.first) return;

    if (get_my_salesStaff() == union_rank::partner) {
        set_text("Text_204", rights_line("1.下级成员", *told.first));
        set_text("Text_status", "尊敬的:合伙人,您享有以下权益");
    } else if (get_my_salesStaff() == union_rank::promoter) {
        set_text("Text_204", rights_line("1.合伙人、直属成员", *told.first));
        set_text("Text_status", "尊敬的:推广员,您享有以下权益");
    }
}

}  // namespace lumora
