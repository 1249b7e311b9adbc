#include "hall/records/ranking_views.h"

#include "core/views/texts.h"
#include "core/views/words.h"
#include "engine/scene/text.h"
#include "hall/events.h"
#include "session/web/keep_true.h"
#include "widgets/events.h"
#include "widgets/lists/tabs.h"

namespace lumora {

using std::to_string;

namespace {

constexpr int medals = 3;
constexpr std::array orders = {"大赢家", "对局数", "积分"}, days = {"今天", "昨天", "前天"};

std::string order_tab(int order) { return "tab_record_type_" + to_string(order + 1); }
std::string day_tab(int day) { return "l3_bt_record_" + to_string(day + 1); }

}  // namespace

// ---- by coins

void hall_rank_list_view::opened() {
    list = add_paged_list(
        get("list_rank"), get("im_item"),
        {.loading_count_event = [this] { return int(ranks.size()); },
         .loading_data_event = [this](node& row, int rank) { show_row(row, rank); }},
        {.ask = request_coin_rank, .page_size = coin_ranks_a_page, .empty_page_is_last = false});
    listen(ui_notify_hall_rank_list, [this](const coin_rank_page& page) {
        if (!list->awaits(page.asked)) return;
        list->add_page(page.rows.size(),
                       [&] { merge_page(ranks, page.asked, page.rows, &coin_rank_row::userId); });
    });
    keep_true(*this, [this] { list->renew(); });
    listen(ui_notify_close_rank_list_view, [this] { remove(); });
    on_press("bt_close", [this] { remove(); });
}

void hall_rank_list_view::on_easebackout() {
    if (list) list->start();
}

void hall_rank_list_view::show_row(node& row, int rank) {
    const coin_rank_row& player = ranks.at(rank - 1);
    auto& medal = get<image>(row, "im_rank");
    medal.set_visible(rank <= medals);
    if (medal.visible()) medal.show_picture("club_rank_" + to_string(rank) + ".png");
    get(row, "label_rank").set_visible(rank > medals);
    set_text(row, "label_rank", to_string(rank));
    show_portrait(get<image>(row, "im_icon"), player.userId);
    api_show_StringWithEllipsis(get<label>(row, "label_user_name"), player.nickname, 24, 384);
    set_text(row, "label_coin_num", to_string(player.coin));
}

// ---- the contest

void hall_march_rank::opened() {
    set_text("label_title", contest_name);
    on_press("bt_close", [this] { remove(); });
    list = add_table_view(get("list_view_clone"), get("im_item_1"),
                          {.loading_count_event = [this] { return int(ranks.size()); },
                           .loading_data_event = [this](node& row, int rank) { show_row(row, rank); }});
    listen(ui_notify_hall_match_rank_success, [this](const contest_ranking& ranking) {
        if (ranking.asked == chosen && newest.note()) show(ranking.rows);
    });
    listen(frame_notify_close_user_info, [this] { remove(); });
    add_choices();
    choose({});
    keep_true(*this, [this] { request_contest(chosen); });
}

void hall_march_rank::add_choices() {
    for (int order = 0; order < std::ssize(orders); ++order) {
        name_tab(get(order_tab(order)), orders[order]);
        on_press(order_tab(order), [this, order] { choose({order, chosen.searchDay}); });
    }
    for (int day = 0; day < std::ssize(days); ++day) {
        name_tab(get(day_tab(day)), days[day]);
        on_press(day_tab(day), [this, day] { choose({chosen.orderType, day}); });
    }
}

// The old rows go at once: the new ones may never come.
void hall_march_rank::choose(contest_query wanted) {
    chosen = wanted;
    show({});
    for (int order = 0; order < std::ssize(orders); ++order) {
        mark_tab(get(order_tab(order)), order == chosen.orderType);
        get("im_arrow_" + to_string(order + 1)).set_visible(order == chosen.orderType);
    }
    for (int day = 0; day < std::ssize(days); ++day) mark_tab(get(day_tab(day)), day == chosen.searchDay);
    request_contest(chosen);
}

void hall_march_rank::show(std::vector<contest_row> rows) {
    ranks = std::move(rows);
    list->reload_data();
}

void hall_march_rank::show_row(node& row, int rank) {
    const contest_row& player = ranks.at(rank - 1);
    api_show_StringWithEllipsis(get<label>(row, "label_name"), player.nickname, 22, 110);
    set_text(row, "label_id", player.userId ? "ID:" + to_string(*player.userId) : "");
    set_text(row, "label_join_time", player.joinTime);
    set_text(row, "label_dyj", to_string(player.winNum) + "次");
    set_text(row, "label_djs", to_string(player.playCount) + "局");
    set_text(row, "label_score", (player.score > 0 ? "+" : "") + to_string(player.score));
    show_portrait(get<image>(row, "im_head"), player.userId.value_or(0));
}

}  // namespace lumora
