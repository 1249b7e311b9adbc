// The agents' union as one of its members sees it: income, partners, members, name cards and the agreement,
// as far as his rank has them. Owned by the lobby, which keeps its button hidden at present.
#pragma once

#include "activities/events.h"
#include "activities/union/union_records.h"
#include "core/views/view.h"

namespace lumora {

class AlianceMain final : public view {
public:
    static constexpr auto layout = "common/dlg/Aliance/aliance_main";
    static constexpr auto class_name = "AlianceMain";

    AlianceMain() { is_easebackout = true; }
    void uninit() override;

private:
    enum tab { income = 1, partners, members, parent_card, own_card, agreement };

    // ---- tabs, cards and the agreement: aliance_main.cpp
    void opened() override;
    void initTabBtns();
    void set_layer(tab chosen);
    node& page(tab of) { return get("layer_" + std::to_string(of)); }
    void open_card(tab of);
    void show_card(tab of, const name_card& card);
    void open_agreement();
    void close_agreement();

    // ---- aliance_income.cpp
    void request_income();
    void refesh_myunion_profit(const union_income& told);
    void show_periods(node& panel, const std::string& row, const by_period& figures,
                      const std::string& unit = "");
    void show_rights(const union_income& told);

    // ---- aliance_lists.cpp
    struct people {
        std::vector<union_person> records;
        handle<paged_list> list;
    };
    void set_up_list(tab of);
    void take_page(tab of, const union_page& came);
    void search(tab of);
    void fill_row(node& row, const union_person& person, tab of);
    void refesh_mypartner(node& row, const union_person& partner);
    void refesh_mymember(node& row, const union_person& member);
    void promoted(int userId, bool as_partner);

    std::map<tab, people> lists;
    std::map<tab, name_card> cards;
    bool shows_agreement = false;
};

}  // namespace lumora
