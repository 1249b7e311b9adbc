/*
 * Follows a finger across a face-down card and opens the card once the rub has crossed it
 * completely. A touch sets `dirState`, its moves set `ratioVal`, and draw_card hands both to the
 * curl. A release short of 1 resets them; one at 1 starts the `finishing` timer, whose ticks count
 * `smoothFrame` up to the face. At the last tick the face is added as nodes and the owner's
 * callback runs.
 */
#include "widgets/dormant/rub_card_layer.h"

#include <numbers>

#include "core/views/screen_adapter.h"

namespace lumora {

namespace {

constexpr float card_scale = 0.85f;
constexpr float reach = 150;  // of an edge, to both sides

// The curled card tips towards the player, is gone for a moment, and then lies open.
constexpr int RubCardLayer_RotationFrame = 10;
constexpr int RubCardLayer_SmoothFrame = 10;
constexpr int face_frame = RubCardLayer_RotationFrame + RubCardLayer_SmoothFrame;
constexpr float RubCardLayer_RotationAnger = std::numbers::pi_v<float> / 3;

std::string picture_named(const std::string& name) { return "game_common/cuo_pai/" + name + ".png"; }
std::string back_picture() { return picture_named("cardback"); }

std::string front_picture(int card) {
    return picture_named("suit" + std::to_string(card & 0xf0) + "_" + std::to_string(card & 0x0f));
}

// From the paper upwards.
std::vector<std::string> face_pictures(int card) {
    // The high half of the byte is the suit, the low half the value. 0x23 gives cardface,
    // suit32_3, red3 and suit32; the joker 0x41 gives cardface, suit64_1 and jack1, with no suit
    // picture on top.
    constexpr int diamonds = 0, hearts = 32, jokers = 64;
    const int suit = card & 0xf0;
    const char* ink = suit == jokers ? "jack" : suit == diamonds || suit == hearts ? "red" : "dark";
    std::vector all{picture_named("cardface"), front_picture(card),
                    picture_named(ink + std::to_string(card & 0x0f))};
    if (suit != jokers) all.push_back(picture_named("suit" + std::to_string(suit)));
    return all;
}

vec2 middle_of(extent size) { return {size.width / 2, size.height / 2}; }

float long_screen_shift() { return api_get_screen_scale() >= long_screen ? 52 : 0; }

// Where a table has its button in the top right corner; the layer shows nothing there.
bool is_in_close_zone(vec2 at) {
    constexpr float half_side = 35;
    const vec2 off = at - vec2{winWidth() - 180 + long_screen_shift(), winHeight() - 90};
    return std::abs(off.x) <= half_side && std::abs(off.y) <= half_side;
}

class drawn_by final : public node {
public:
    explicit drawn_by(std::function<void(canvas&)> handler) : handler(std::move(handler)) {}
    void draw(canvas& on) override { handler(on); }

private:
    std::function<void(canvas&)> handler;
};

}  // namespace

RubCardLayer::RubCardLayer(int szFont, std::function<void()> endCallBack, vec2 centre)
    : szFont(szFont), endCallBack(std::move(endCallBack)), finishing([this](double) { next_frame(); }, 0) {
    set_name("RubCardLayer");
    set_size({winWidth(), winHeight()});
    set_touchable(true);
    set_claim([](vec2) { return true; });

    const float shift = long_screen_shift();
    // On a long screen the panel starts 52 units further left and is as much wider, so its right
    // edge stays at the window's.
    add<panel>(extent{winWidth() + shift, winHeight()}, color{0, 0, 0, 180}).set_x(-shift);
    add<drawn_by>([this](canvas& on) { draw_card(on); });

    const frame back = pictures().file(back_picture());
    // Height and width are swapped: the card lies on its side compared with its picture.
    card.size = {back.part.size.height * card_scale, back.part.size.width * card_scale};
    card.origin = centre - middle_of(card.size);
    curl.emplace(card, back, pictures().file(front_picture(szFont)));
}

void RubCardLayer::remove() {
    // The wait lets the code that asked for the removal, such as the end callback, return before
    // the layer goes.
    after(0.01, [this] { node::remove(); });
}

// Each of the pictures takes a megabyte, and the next card is another.
void RubCardLayer::on_exit() {
    // The timer and the curl go before the pictures that the curl was made from; draw_card draws
    // nothing without a curl.
    finishing.stop();
    curl.reset();
    pictures().drop(back_picture());
    for (const std::string& each : face_pictures(szFont)) pictures().drop(each);
}

// ---- rubbing

void RubCardLayer::touched(const touch& what) {
    switch (what.phase) {
        case touch::began: dirState = direction_from(what.at); break;
        case touch::moved: follow(what.at); break;
        case touch::cancelled: fall_back(); break;
        case touch::ended:
            let_go();
            if (is_in_close_zone(what.at)) node::remove();
    }
    changed();
}

// Measured from the card's lower left corner. The sides are tried before the bottom, and left
// before right, so a start near a lower corner counts as a side if it is above the lower edge. The
// bottom has no limit in x: a start just below that edge counts however far to the side it is.
rub_direction RubCardLayer::direction_from(vec2 start) const {
    const vec2 at = start - card.origin;
    const bool beside = at.y > 0 && at.y < card.size.height;
    if (beside && std::abs(at.x) < reach) return rub_direction::lr;
    if (beside && std::abs(at.x - card.size.width) < reach) return rub_direction::rl;
    return std::abs(at.y) < reach ? rub_direction::du : rub_direction::none;
}

void RubCardLayer::follow(vec2 finger) {
    const vec2 at = finger - card.origin;
    switch (dirState) {
        case rub_direction::du: ratioVal = at.y / card.size.height; break;
        case rub_direction::lr: ratioVal = at.x / card.size.width; break;
        // From the right the way counts backwards: at 300 of a width of 400 the ratio is 0.25.
        case rub_direction::rl: ratioVal = 1 - at.x / card.size.width; break;
        case rub_direction::none: break;
    }
    // A finger at or beyond the far edge gives exactly 1, which let_go waits for.
    ratioVal = std::clamp(ratioVal, 0.f, 1.f);
}

void RubCardLayer::let_go() {
    if (ratioVal < 1) return fall_back();
    // The card is already opening: a second release must neither change the edge it was opened
    // from nor start the timer again.
    if (opened_by) return;
    opened_by = dirState;
    finishing.run(false);
}

void RubCardLayer::fall_back() {
    ratioVal = 0;
    dirState = rub_direction::du;
}

// ---- what is seen

void RubCardLayer::next_frame() {
    changed();
    if (++smoothFrame < face_frame) return;
    finishing.stop();
    show_face();
    // The callback is emptied before it is called, so it can't come twice, and it runs last, when
    // the face is in place.
    if (const auto call = std::exchange(endCallBack, {})) call();
}

void RubCardLayer::show_face() {
    const auto layers = face_pictures(szFont);
    node& face = adopt(std::make_unique<image>(layers[0]), 10, face_tag);
    for (std::size_t i = 1; i < layers.size(); ++i)
        face.add<image>(layers[i]).set_position(middle_of(face.size()));
    face.set_position(card.origin + middle_of(card.size));
    // A quarter turn lays the face into the card's sideways box; its sense depends on the edge
    // that was rubbed.
    face.set_rotation(opened_by == rub_direction::du ? -90 : 90);
}

void RubCardLayer::draw_card(canvas& on) const {
    if (!curl) return;
    // Until the rub is complete the count is 0, and so is the angle; at 5 it is -60 * 5 / 10 = -30
    // degrees. Counts from 11 to 19 draw nothing, and from 20 on the open card is drawn.
    if (smoothFrame <= RubCardLayer_RotationFrame)
        curl->drawByMoveProgram(
            on, dirState, ratioVal,
            -RubCardLayer_RotationAnger * float(smoothFrame) / RubCardLayer_RotationFrame);
    else if (smoothFrame >= face_frame)
        curl->drawByEndProgram(on);
}

std::unique_ptr<RubCardLayer> api_create_rub_card_layer(int cardValue, std::function<void()> call_fun,
                                                        std::optional<vec2> centre) {
    return std::make_unique<RubCardLayer>(cardValue, std::move(call_fun),
                                          centre.value_or(vec2{winWidth(0.5f), winHeight(0.5f)}));
}

}  // namespace lumora
