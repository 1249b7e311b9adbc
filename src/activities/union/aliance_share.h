// A name card over the whole screen, which is there to be photographed and sent to WeChat. It has no buttons,
// and goes by itself. Owned by the union's dialog.
#pragma once

#include "activities/union/union_records.h"
#include "core/views/view.h"

namespace lumora {

// The words of a card, into the labels below a node.
void write_name_card(node& onto, const name_card& card, int rank);

class AlianceShare final : public view {
public:
    static constexpr auto layout = "common/dlg/Aliance/aliance_share";
    static constexpr auto class_name = "AlianceShare";

    explicit AlianceShare(name_card card) : card(std::move(card)) {}

private:
    void opened() override;
    void arrived(bool& picture);
    void shareImg();
    void captured(const std::string& file, bool written);

    name_card card;
    bool head_ready = false;
    bool code_ready = false;
};

}  // namespace lumora
