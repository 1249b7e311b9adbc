// What the Dou Dizhu tables know of their game beside its rules, and where the two differ: friends pay with
// room cards, coin matches bring strangers together. A table or replay is given the one it is opened for.
#pragma once

namespace lumora {

// What a step of a replay tells; its `act` is the place in the list of its table.
enum class ddz_step {
    sendcard,
    roblord,
    surelord,
    showall,
    outcard,
    pass,
    yaobuqi,  // cannot beat
    gameend,
    trusteeship,  // the server plays for someone
    cancel_auto,
};

struct ddz_config {
    static constexpr int max_user_count = 3;  // two players sit at two of the three
    static constexpr std::array game_musics{2, 3, 4};

    // A message names them by their place, from 1.
    static constexpr std::array chat_phrase{
        "再见了，我会想念大家的。", "下次再玩吧，我要走了。",
        "不要走，决战到天亮",       "不要吵了，不要吵了，专心玩游戏吧。",
        "你是MM，还是GG？",         "我们交个朋友吧，能告诉我你的联系方式么？",
        "和你合作真是太愉快了。",   "又断线了，网络怎么这么差啊。",
        "大家好，很高兴见到各位。", "快点吧，我等到花儿都谢了。",
    };

    bool laizi_first;  // wild cards lead a hand; else they lie at the place of their rank
    bool ready_voice;
    std::span<const ddz_step> record_operatortype;

    constexpr std::optional<ddz_step> step(int act) const {
        if (act < 0 || act >= std::ssize(record_operatortype)) return {};
        return record_operatortype[act];
    }
};

namespace ddz_steps {
using enum ddz_step;
inline constexpr std::array room_card{sendcard, roblord, surelord, showall, outcard, pass, yaobuqi, gameend};
inline constexpr std::array coin_match{sendcard, roblord, surelord,    showall,    outcard,
                                       pass,     gameend, trusteeship, cancel_auto};
}  // namespace ddz_steps

inline constexpr ddz_config ddz_room_card{true, true, ddz_steps::room_card};
inline constexpr ddz_config ddz_coin_match{false, false, ddz_steps::coin_match};

}  // namespace lumora
