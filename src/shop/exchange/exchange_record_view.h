// The player's past exchanges and how far each has got, a page at a time. Owned by the shop.
#pragma once

#include "core/views/view.h"
#include "widgets/lists/paged_list.h"

namespace lumora {

struct exchange_record {
    std::string createTime;
    std::string goodName;
    std::string phone;
    bool under_review = false;
};
exchange_record read_exchange_record(const nlohmann::json& from);

struct exchange_page {
    page_request asked;
    std::vector<exchange_record> list;
};

class exchange_record_view final : public view {
public:
    static constexpr auto layout = "common/dlg/exchange/exchange_record";
    static constexpr auto class_name = "exchange_record_view";

    exchange_record_view() { is_easebackout = true; }

private:
    void opened() override;
    void on_easebackout() override;
    void add(const exchange_page& page);
    void loading_item_info(node& row, const exchange_record& record);

    std::vector<exchange_record> item;
    handle<paged_list> list;
};

}  // namespace lumora
