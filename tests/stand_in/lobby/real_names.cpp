// Any name and number pass, and the first proof is rewarded as the form promises.
#include "stand_in/lobby/lobby.h"

namespace lumora {

void serve_real_names(stand_in_hall& hall) {
    serve_json(hall, "/api/checkIdentity", [](stand_in_hall& hall, const web_question& asked) {
        if (hall.me().more.contains("idcard")) return agreed("您已经完成实名认证");
        hall.me().more["idcard"] = text_asked(asked, "idcard");
        hall.grant("1,5000#0,2");
        return agreed("实名认证成功，5000金币和2张房卡已到账");
    });
}

}  // namespace lumora
