/*
 * Shows three kinds of passing words on the table's root node, set off by two events. Jackpot
 * notices wait in a queue and cross one after another, while other notices cross as soon as they
 * come; both use cross_screen. A text from ui_notify_open_msg_label rises a little in the lower
 * part of the screen and fades. Each node removes itself at the end of its action, and the end of
 * a jackpot's run also starts the next.
 */
#include "table/frame/passing_texts.h"

#include <nlohmann/json.hpp>

#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/split_text.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "table/events.h"

namespace lumora {

namespace {

constexpr int jackpot_module = 1;
constexpr int jackpot_tag = 99998;
constexpr float marquee_y = 560;
constexpr float marquee_font = 36;
constexpr color rim{11, 58, 50};  // these words pass over white cards
// The same for every text, so longer ones run faster: on a screen 1280 wide, words 400 wide cover
// 1680 in these 10 seconds.
constexpr double crossing = 10;   // seconds

// x is the left edge, from just beyond the right border to where the last letter has left on the
// other side. That holds only for nodes whose content begins at their x, hence the anchors with 0
// across.
action cross_screen(float width) {
    return progress(crossing, winWidth(), -width, [](node& marquee, float x) {
        const decoration calm;
        marquee.set_position({x, marquee_y});
    });
}

// A level out of range gives no words, and the sentence goes on without the hall.
std::string hall_words(int level) {
    constexpr std::array halls{"在初级场获得", "在中级场获得", "在高级场获得"};
    return level >= 0 && level < std::ssize(halls) ? halls[level] : "";
}

std::string hand_words(int type) {
    if (type == 1 || type == 2) return "豹子";
    if (type == 3) return "同花顺";
    return type == 10 ? "特殊牌型" : "";
}

// Of "name#coins#cards#hand#hall".
std::unique_ptr<node> make_jackpot(const std::string& notice) {
    constexpr color lilac{183, 173, 233}, green{49, 218, 3}, yellow{255, 238, 93}, blue{0, 222, 255};
    constexpr float gap = 4;
    // A short notice gets empty fields, so that told[4] can be read, and surplus fields fall away.
    // "a#500#b#3#1" gives hall 1, 在中级场获得, the cards b, 同花顺 and 500金币.
    auto told = api_split_string(notice, "#");
    told.resize(5);
    const std::pair<std::string, color> pieces[] = {
        {"恭喜", lilac},
        {"“" + name_in_sentence(told[0]) + "”", green},
        {hall_words(parse_number<int>(told[4]).value_or(-1)), lilac},
        {"【" + told[2] + "】", yellow},
        {hand_words(parse_number<int>(told[3]).value_or(0)) + "牌型，奖励", lilac},
        {told[1] + "金币", blue}};

    auto line = std::make_unique<node>();
    float x = 0;
    for (const auto& [words, colour] : pieces) {
        auto& piece = line->add<label>(words, marquee_font, colour);
        piece.set_outline(rim, 3);
        piece.set_anchor({0, 0.5});
        piece.set_position({x, gap});
        x += piece.size().width + gap;
    }
    // Takes back the gap after the last piece. Pieces 100 and 50 wide stand at 0 and 104, x ends
    // at 158 and the width is 154. cross_screen needs it, as it is told how far to run by this
    // size.
    line->set_size({x - gap, 0});
    return line;
}

}  // namespace

passing_texts::passing_texts(view& table) : root(table.root_node()) {
    events().listen(table, notify_frame_game_gonggao,
                    [this](nlohmann::json& notice) { game_maintain(notice); });
    events().listen(table, ui_notify_open_msg_label, [this](const std::string& text) { float_up(text); });
}

void passing_texts::game_maintain(const nlohmann::json& notice) {
    if (read_int(notice, "moduleId") == jackpot_module) {
        std::string text = read_text(notice, "notice");
        jackpot_notic.push_back(text);
        psz_jackpot_notic();
        return events().raise(ui_notify_update_jackpot, text);
    }
    // Not queued, and so without the tag that holds the jackpots back.
    auto& words =
        root.add<label>(read_text(notice, "notice", "马上停服维护，请尽快打完解散房间"), marquee_font);
    words.set_outline(rim, 3);
    words.set_anchor({0, 0.5});
    words.set_position({winWidth(), marquee_y});
    words.set_z_order(100);
    words.run(sequence(cross_screen(words.size().width), remove_self()));
}

void passing_texts::psz_jackpot_notic() {
    // The tag marks a line that is still crossing. A notice that comes meanwhile stays in the
    // queue, and the end of that run fetches it.
    if (jackpot_notic.empty() || root.child(jackpot_tag)) return;
    node& line = root.adopt(make_jackpot(jackpot_notic.front()), 2, jackpot_tag);
    line.set_position({winWidth(), marquee_y});
    // The order counts: with the old line still there its tag would stop the next call, and
    // without the pop the same notice would run again.
    line.run(sequence(cross_screen(line.size().width), call_with([this](node& gone) {
                          gone.remove();
                          jackpot_notic.pop_front();
                          psz_jackpot_notic();
                      })));
}

// On the foot of the hand that it is about, below ranks and suits: higher up are buttons, clock and plays.
void passing_texts::float_up(const std::string& text) {
    constexpr float foot_of_hand = 86, rise = 8, height = 44, border = 24;
    auto& ground = root.add<image>("theme/badge_wide.png");
    auto& words = ground.add<label>(text, 28);
    ground.set_name("im_refusal");
    ground.set_nine_slice({15, 15, 15, 15});
    // The ground is measured by its words, so they are made first: a text 200 wide gets a ground
    // of 248.
    ground.set_size({words.size().width + 2 * border, height});
    ground.set_position({winWidth(0.5), foot_of_hand});
    words.set_position({ground.size().width / 2, height / 2});
    ground.set_global_order(3);  // over his own bubble too
    words.set_global_order(4);
    // Gone after 0.8 + 1 + 0.2 = 2 seconds.
    ground.run(sequence(move_by(0.8, {0, rise}), wait(1), fade_to(0.2, 0), remove_self()));
}

}  // namespace lumora
