// Players' pictures: where they are, and a plain one for each.
#include "core/views/texts.h"
#include "stand_in/hall.h"
#include "stand_in/sketch.h"

namespace lumora {

using nlohmann::json;

namespace {

// Head and shoulders before a ground of his own.
web_reply somebody(color ground) {
    sketch drawn(128, 128, ground);
    drawn.disc({64, 128}, 45, {18, 63, 73});
    drawn.disc({64, 50}, 24, {255, 248, 234});
    return drawn.as_png();
}

}  // namespace

void serve_heads(stand_in_hall& hall) {
    hall.web.answer("/user/userHeadImg", [&hall](const web_question& question) {
        json heads = json::array();
        for (auto& id : api_split_string(question.query.at("userIds"), ","))
            if (const auto one = hall.players.find(std::stoi(id)); one != hall.players.end())
                heads.push_back({{"userId", one->first}, {"headImg", hall.web.url(one->second.headImg)}});
        return web_reply{json{{"code", 200}, {"data", {{"headImgArr", heads}}}}.dump()};
    });
    hall.web.answer("/heads/", [](const web_question& question) {
        constexpr color grounds[] = {{201, 99, 74}, {43, 140, 116}, {45, 83, 115}, {217, 144, 47}};
        const auto who = std::hash<std::string>()(question.path) % std::size(grounds);
        return somebody(grounds[who]);
    });
}

}  // namespace lumora
