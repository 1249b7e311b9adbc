// Activities, each a poster that leads to what it promotes, and the four notices. Owned by the lobby.
#pragma once

#include "activities/chained_dialog.h"
#include "activities/notices/notices.h"

namespace lumora {

class image;
class list_view;

enum class activity_mode { activities = 1, notices = 2 };
inline constexpr int update_notice_tab = 4;

class ActivityDlg final : public chained_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/activity_dlg";
    static constexpr auto class_name = "ActivityDlg";

    explicit ActivityDlg(activity_mode mode = activity_mode::activities) : mode(mode) {}

    void enterTab(activity_mode in, int index);  // from 1

private:
    void opened() override;
    void updateBigTab(activity_mode chosen);
    void updateData();
    void updateBtnViews();
    list_view& tab_list();

    void requestUrl();
    void take_list(const std::vector<activity>& running);
    void show_activity();
    image& make_poster(const activity& about);
    void jump(const activity& to);

    void show_notice();
    void requestUpdateUrl();

    activity_mode mode;
    int tab = 1;
    std::vector<activity> activities;
    std::map<int, image*> posters;  // by tab; made when first shown
    bool list_has_come = false;
    bool has_update_text = false;
    bool awaits_update_text = false;
};

}  // namespace lumora
