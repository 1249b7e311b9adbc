// Players' pictures: where they are, and a face for each.
#include "core/wire/split_text.h"
#include "stand_in/hall.h"
#include "stand_in/sketch.h"

namespace lumora {

using nlohmann::json;

namespace {

// Head and shoulders; the number chooses ground, shirt and hair.
web_reply somebody(std::size_t who) {
    // Five grounds, four shirts and three hairs share no divisor, so the remainders of one number
    // reach all 60 combinations. For 67 they are ground 2, shirt 3 and hair 1, counted from 0.
    constexpr color grounds[] = {
        {247, 221, 180}, {191, 224, 208}, {191, 214, 222}, {240, 205, 194}, {216, 220, 192}};
    constexpr color shirts[] = {{201, 99, 74}, {43, 140, 116}, {45, 83, 115}, {217, 144, 47}};
    constexpr color hairs[] = {{58, 42, 36}, {36, 40, 46}, {122, 84, 56}};
    constexpr color skin{243, 201, 165}, eyes{58, 42, 36}, lips{190, 84, 66};
    const color hair = hairs[who % std::size(hairs)];

    sketch drawn(128, 128, grounds[who % std::size(grounds)]);
    // Long hair depends on the part above 60, which makes 120 faces. It is drawn first so that
    // shoulders and face cover it.
    if (who / 60 % 2) drawn.box({64, 62}, {72, 84}, 34, hair);
    drawn.disc({64, 146}, 50, shirts[who % std::size(shirts)]);
    drawn.box({64, 92}, {20, 26}, 10, skin);
    drawn.disc({64, 50}, 31, hair);
    drawn.box({64, 64}, {54, 54}, 25, skin);
    drawn.box({58, 37}, {44, 16}, 8, hair, -14);
    drawn.disc({64, 72}, 8, lips);
    // Skin over the upper part of the lips leaves a smile.
    drawn.box({64, 68}, {20, 12}, 0, skin);
    for (const float x : {53.f, 75.f}) drawn.disc({x, 61}, 3, eyes);
    return drawn.as_png();
}

}  // namespace

void serve_heads(stand_in_hall& hall) {
    hall.web.answer("/user/userHeadImg", [&hall](const web_question& question) {
        json heads = json::array();
        // Unknown numbers are left out of the reply; a missing userIds, or one that is no number,
        // throws.
        for (auto& id : api_split_string(question.query.at("userIds"), ","))
            if (const auto one = hall.players.find(std::stoi(id)); one != hall.players.end())
                heads.push_back({{"userId", one->first}, {"headImg", hall.web.url(one->second.headImg)}});
        return web_reply{json{{"code", 200}, {"data", {{"headImgArr", heads}}}}.dump()};
    });
    hall.web.answer("/heads/", [](const web_question& question) {
        // The picture comes from the path alone, so any name under /heads/ has a face, and the
        // same one throughout a run.
        return somebody(std::hash<std::string>()(question.path));
    });
}

}  // namespace lumora
