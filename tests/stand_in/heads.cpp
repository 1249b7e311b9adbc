// Players' pictures: where they are, and a plain one for each.
#include "core/texts.h"
#include "engine/bitmap.h"
#include "engine/files.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

std::string one_colour(color shown) {
    constexpr int side = 64;
    const auto file =
        std::filesystem::temp_directory_path() / ("lumora_head_" + std::to_string(::getpid()) + ".png");
    save_png({side, side, std::vector<color>(side * side, shown)}, file);
    auto bytes = read_whole(file.string());
    std::filesystem::remove(file);
    return bytes.value_or("");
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
        const auto shade = std::uint8_t(std::hash<std::string>()(question.path));
        return web_reply{one_colour({shade, 120, 90}), 200, "image/png"};
    });
}

}  // namespace lumora
