// Takes, twice, the phone number that exchanged goods are sent to. Owned by the shop; it closes when the
// exchange has succeeded, or may have.
#pragma once

#include "core/views/view.h"

namespace lumora {

class exchange_box_view final : public view {
public:
    static constexpr auto layout = "common/dlg/exchange/exchange_input";
    static constexpr auto class_name = "exchange_box_view";

    explicit exchange_box_view(int goods_id) : goods_id(goods_id) {}

private:
    void opened() override;
    void confirm();
    bool is_account_valid();
    const std::string& get_phone();
    const std::string& get_verify_phone();

    int goods_id;
};

}  // namespace lumora
