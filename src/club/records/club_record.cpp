/*
 * Sets up the dialog of a club's records and shares the work out among its tabs. `opened` makes
 * the objects behind the tabs, then the tab buttons that the viewer's rights allow; `load_layer`
 * passes a tab's number on to the object that fills it. One object may serve two tabs, as `rooms`
 * and `statistics` do.
 */
#include "club/records/club_record.h"

#include "club/protocol/rights.h"
#include "widgets/events.h"

namespace lumora {

using namespace record_layer;

club_record::club_record(entered_club club, club_record_place start)
    : tabbed_dialog(std::move(club)), start(start) {
    is_easebackout = true;
}

void club_record::opened() {
    on_press("bt_close", [this] { remove(); });
    listen(frame_notify_close_user_info, [this] { remove(); });
    // `load_layer` reaches into these without a check, so they must exist before the first tab is
    // chosen.
    rooms.emplace(*this, start.day_idx);
    ranking.emplace(*this);
    statistics.emplace(*this);

    const bool sees_all = may(club, club_right::see_all_records);
    const bool sees_statistics = may(club, club_right::see_statistics);
    initTabBtns({{MINE, "我的战绩"},
                 {ROOMS, "成员战绩", sees_all},
                 {RANKING, "排行榜", sees_all},
                 {CONSUMPTION, "房卡统计", sees_statistics},
                 {CLEANINGS, "操作日志", sees_statistics}},
                start.layer_idx);
}

void club_record::load_layer(int layer) {
    switch (layer) {
        case MINE: return rooms->load_mine();
        case ROOMS: return rooms->load_rooms();
        case RANKING: return ranking->load();
        case CONSUMPTION: return statistics->load_consumption();
        case CLEANINGS: return statistics->load_cleanings();
    }
}

}  // namespace lumora
