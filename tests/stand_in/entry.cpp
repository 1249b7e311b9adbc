// Where a client learns of all other servers, and the documents that it reads while it starts.
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

void serve_entry(stand_in_hall& hall) {
    // The addresses are asked for at each request, not when the route is set.
    hall.entry.answer("/cc", [&hall](const web_question&) {
        const json data = {{"ossUrl", hall.entry.url()},
                           {"apiUrl", hall.web.url()},
                           {"centerUrl", hall.center.socket_url("")},
                           {"userAgreementUrl", hall.web.url("/pages/agreement")},
                           {"studyUrl", hall.web.url("/pages/course")},
                           {"reportUrl", hall.web.url("/pages/report")},
                           {"promotionUrl", hall.web.url("/pages/promotion")},
                           {"shareUrl", hall.web.url("/pages")},
                           {"privacyUrl", hall.web.url("/pages/privacy")}};
        return web_reply{json{{"code", 200}, {"data", data}}.dump()};
    });
    // An empty object is still valid JSON, so a client that parses it finds no settings rather
    // than an error.
    hall.entry.answer("/marble_lagoon/gameParams.json", [](const web_question&) { return web_reply{"{}"}; });
    // The slash at the end makes this a folder: route_for falls back to it for /pages/agreement,
    // /pages/course and whatever else lies below, so one text serves them all.
    hall.web.answer("/pages/", [](const web_question&) {
        return web_reply{"<!doctype html><meta charset=utf-8><p>这里是本机的练习大厅，没有协议。", 200,
                         "text/html"};
    });
}

}  // namespace lumora
