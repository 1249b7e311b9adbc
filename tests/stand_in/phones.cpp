// Codes for a phone, and binding it to the player.
#include "engine/system/files.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

void serve_phones(stand_in_hall& hall) {
    hall.web.answer("/user/pic/pic", {{"code", 200}, {"data", {{"sid", "picture-1"}, {"url", ""}}}});
    // Each question below this path gets the same picture; without the file the body is empty,
    // still with status 200.
    hall.web.answer("/user/pic/check/", [](const web_question&) {
        return web_reply{files().read("common/resources/digits.png").value_or(""), 200, "image/png"};
    });
    hall.web.answer("/user/message/send", {{"code", 200}});
    for (const char* path : {"/user/wxPhoneBind", "/user/updateBindPhone"})
        hall.web.answer(path, [](const web_question& asked) {
            // The number may come under either name. phone wins if both are there; with neither,
            // at() throws.
            const auto given = asked.query.contains("phone") ? "phone" : "newPhone";
            return web_reply{json{{"code", 200}, {"phone", asked.query.at(given)}}.dump()};
        });
}

}  // namespace lumora
