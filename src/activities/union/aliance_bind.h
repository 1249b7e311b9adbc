// Takes the code by which a player joins the union below somebody. Owned by the lobby, which keeps its button
// hidden at present.
#pragma once

#include "core/views/view.h"

namespace lumora {

class AlianceBind final : public view {
public:
    static constexpr auto layout = "common/dlg/Aliance/aliance_bind";
    static constexpr auto class_name = "AlianceBind";

private:
    void opened() override;
    void bind();
};

}  // namespace lumora
