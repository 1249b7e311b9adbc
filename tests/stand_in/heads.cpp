// Players' pictures: where they are, and a plain one for each.
#include "core/views/texts.h"
#include "engine/drawing/bitmap.h"
#include "engine/system/files.h"
#include "stand_in/hall.h"
#include "temporary_folder.h"

namespace lumora {

using nlohmann::json;

namespace {

// Head and shoulders before a ground of his own.
bitmap somebody(color ground) {
    constexpr int side = 256;
    bitmap drawn{side, side, std::vector<color>(side * side, ground)};
    const auto put_disc = [&](int middle, int radius, color with) {
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x)
                if (std::hypot(x - side / 2, y - middle) < radius) drawn.pixels[y * side + x] = with;
    };
    put_disc(256, 90, {18, 63, 73});
    put_disc(100, 48, {255, 248, 234});
    return half(drawn);
}

std::string as_png(const bitmap& picture) {
    const temporary_folder folder;
    save_png(picture, folder / "head.png");
    return read_whole(folder / "head.png").value_or("");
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
        return web_reply{as_png(somebody(grounds[who])), 200, "image/png"};
    });
}

}  // namespace lumora
