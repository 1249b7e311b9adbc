// The sales staff's WeChat id and QR picture, for who wants to become a VIP or to buy room cards from them.
// Owned by the screen that opens it.
#pragma once

#include "core/views/view.h"
#include "session/web/picture_cache.h"

namespace lumora {

class sales_contact : public view {
protected:
    explicit sales_contact(picture_kind picture) : picture(picture) { is_easebackout = true; }

private:
    void opened() override;
    void show_settings();

    picture_kind picture;
};

class BecomeVip final : public sales_contact {
public:
    static constexpr auto layout = "common/dlg/Aliance/dlg_vip_view";
    static constexpr auto class_name = "BecomeVip";

    BecomeVip() : sales_contact(picture_of::vip) {}
};

class activity_buycard_view final : public sales_contact {
public:
    static constexpr auto layout = "common/dlg/activity/activity_buycard_view";
    static constexpr auto class_name = "activity_buycard_view";

    activity_buycard_view() : sales_contact(picture_of::buy_card) {}
};

}  // namespace lumora
