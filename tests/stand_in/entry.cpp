// Where a client learns of all other servers, and the documents that it reads while it starts.
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

void serve_entry(stand_in_hall& hall) {
    hall.entry.answer("/cc", [&hall](const web_question&) {
        const json data = {{"ossUrl", hall.entry.url()},
                           {"apiUrl", hall.web.url()},
                           {"centerUrl", hall.center.socket_url("")}};
        return web_reply{json{{"code", 200}, {"data", data}}.dump()};
    });
    hall.entry.answer("/marble_lagoon/gameParams.json", [](const web_question&) { return web_reply{"{}"}; });
}

}  // namespace lumora
