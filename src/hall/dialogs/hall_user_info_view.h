// A player's card: name, id and head. The own one also tells whether the real name is proved. Opened by the
// lobby and by replays, and owned by their root node.
#pragma once

#include "core/views/view.h"

namespace lumora {

class hall_user_info_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_user_info";
    static constexpr auto class_name = "user_info_panel";  // the tables have a class of that name

    hall_user_info_view();  // of the player at this phone
    hall_user_info_view(int user_id, std::string user_name);

private:
    void opened() override;
    void offer_proofs();
    void show_proofs();

    int user_id;
    std::string user_name;
};

}  // namespace lumora
