/*
 * Loads a layout into a node tree, indexes its nodes by name and carries the view from opening to
 * removal. A touch on a registered control goes to the table's frame first, then to
 * control_touched(), and when it ends to the handler given to on_press(). Entering the scene pops
 * the panel in; remove() deafens the view, ends its listening and pops it out again. Named delays
 * hold `this`, so they are cancelled both when the view leaves the scene and when it is destroyed.
 */
#include "core/view.h"

#include "core/audio_manager.h"
#include "core/client.h"
#include "core/display_levels.h"
#include "core/notify_center.h"
#include "core/room_users.h"
#include "core/rooms.h"
#include "core/screen_adapter.h"
#include "core/tracking.h"
#include "engine/action.h"
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/screen.h"

namespace lumora {

namespace {

constexpr float voice_step = 20;  // how far a finger on the voice button moves before the table hears of it

}  // namespace

view::view() = default;

view::~view() { clearViewDealy(); }

// ---- opening

bool view::init(const std::string& layout) {
    gt::track_layout(layout);
    // Runs for each node as it is made. Unnamed nodes can't be looked up later, and of two with
    // the same name the later one takes the entry.
    auto loaded = load_layout(layout, [this](node& made, std::string_view kind) {
        game_adapter->AdapterPosition(&made);
        register_control(made, kind);
        if (!made.name().empty()) nodes[made.name()] = made;
    });
    if (!loaded) {
        log_warning("读取", layout, "失败!");
        return false;
    }

    layout_path = layout;
    loaded.root->set_size(the_screen().design_size());
    arrange_layout(*loaded.root);
    // Added before the root, so that it comes first among the children; its claim takes every
    // point, and touches that the dialog leaves don't reach what lies beneath.
    if (!use_root) swallow_touches();
    root = adopt(std::move(loaded.root));
    if (loaded.run_timeline) loaded.run_timeline(*root);
    return true;
}

void place_view(node& parent, std::unique_ptr<view> made, std::string_view name) {
    const auto level = game_show_level(name);
    // A name without a level is placed at 0 with tag 0; its tag is looked up only when a level is
    // known.
    parent.adopt(std::move(made), level.value_or(0), level ? game_scene_tag(name).value_or(0) : 0);
}

void view::swallow_touches() {
    auto& layer = add<node>();
    layer.set_name("view_background_layer");
    layer.set_size(the_screen().design_size());
    layer.set_claim([](vec2) { return true; });
    layer.set_touchable(true);
    background_layer = layer;
}

void view::on_enter() {
    pop_in();
    opened();
}

void view::on_exit() {
    clearViewDealy();
    // Makes a later remove() return at once. uninit() is called here as well as in remove(), so it
    // has to bear being run twice.
    is_closing = true;
    uninit();
    remove_backswallowed_layer();
}

// ---- closing

void view::uninit() {
    events().forget(*this);
    release_auto_close();
}

void view::remove() {
    if (is_closing) return;
    is_closing = true;
    // Deaf from here on: during the closing animation the view is still there, but must not take
    // another press.
    set_deaf(true);
    uninit();
    // Stops the opening fade, which would otherwise work against the one in pop_out().
    if (root) root->stop_actions();
    if (background_layer) background_layer->remove();
    remove_backswallowed_layer();
    if (is_easebackout && popping())
        pop_out();
    else
        node::remove();
}

// The panel that is scaled on opening and closing: "auto_bg" if the layout has it, else "f_bg".
// Null means no animation; pop_out() relies on remove() having checked that.
node* view::popping() const {
    node* panel = named("auto_bg");
    return panel ? panel : named("f_bg");
}

void view::pop_in() {
    node* panel = is_easebackout ? popping() : nullptr;
    // Without a panel on_easebackout() still comes, at once instead of after 0.2 seconds.
    if (!panel) {
        on_easebackout();
        return;
    }
    // Has to come before the resting scale is read, or the animation would end at the unreduced
    // size. A panel of scale 1 that is reduced to 0.8 starts at 0.768 and grows back to 0.8.
    checkIpaScale();
    const vec2 rest = panel->scale();
    panel->set_scale(rest * 0.96f);
    panel->run(sequence(scale_to(0.2, rest).eased(ease::cubic_out), call([this] { on_easebackout(); })));
    root->set_opacity(0);
    root->run(fade_to(0.2, 255).eased(ease::cubic_out));
}

void view::pop_out() {
    node* panel = popping();
    panel->stop_actions();
    panel->run(scale_to(0.2, panel->scale() * 0.96f).eased(ease::cubic_out));
    root->run(fade_to(0.2, 0).eased(ease::cubic_out));
    // Later than the 0.2 seconds of both animations, so that they are finished before the node
    // goes.
    after(0.3, [this] { node::remove(); });
}

// Nearly square screens leave less room beside a dialog.
void view::checkIpaScale() {
    if (hasCheckIpa || !is_ipa()) return;
    // The factor multiplies the present scale; a second pass would take 1 down to 0.64.
    hasCheckIpa = true;
    if (node* panel = popping()) panel->set_scale(panel->scale() * 0.8f);
}

// ---- nodes

node* view::named(const std::string& name) const {
    auto found = nodes.find(name);
    return found == nodes.end() ? nullptr : found->second.get();
}

void view::report_missing(const std::string& name) const {
    log_warning_once(layout_path + " has no " + name + " of the kind asked for");
}

void view::set_text(const std::string& name, const std::string& text) {
    // Buttons and digit labels are tried first; whatever else bears the name has to be a label.
    if (auto* pressed = dynamic_cast<button*>(named(name)))
        pressed->set_text(text);
    else if (auto* digits = dynamic_cast<digit_label*>(named(name)))
        digits->set_text(text);
    else
        get<label>(name).set_text(text);
}

// ---- touches

void view::register_control(node& control, std::string_view kind) {
    if (kind == "button") static_cast<button&>(control).set_zoom(-0.1f);
    // Buttons are always heard, images and panels only if the layout made them touchable, and
    // other kinds not at all here.
    const bool heard = kind == "button" || ((kind == "image" || kind == "panel") && control.touchable());
    if (heard) control.on_touch([this](const touch& what) { control_heard(what); });
}

void view::control_heard(const touch& what) {
    if (what.phase == touch::cancelled) remove_backswallowed_layer();
    // The order decides who gets the touch: what the frame or control_touched() takes never
    // reaches the handlers below, and these hear only the end of a touch.
    if (frame_hears(what) || control_touched(what) || what.phase != touch::ended) return;
    auto found = presses.find(what.target.name());
    if (found == presses.end()) return;
    g_audio->play_effects();
    auto pressed = found->second;  // it may end this view
    pressed();
}

void view::on_press(const std::string& name, std::function<void()> pressed) {
    // A missing name is only logged; the handler is stored all the same. A second handler for one
    // name replaces the first.
    if (!has(name)) report_missing(name);
    presses[name] = std::move(pressed);
}

void view::on_check(const std::string& name, std::function<void(bool)> changed) {
    get<check_box>(name).on_change(std::move(changed));
}

void view::on_slide(const std::string& name, std::function<void(float)> moved) {
    get<slider>(name).on_change(std::move(moved));
}

// The buttons that every table has belong to its frame, whichever panel they lie on.
bool view::frame_hears(const touch& what) {
    // True means that the frame has taken the touch; false leaves it to the view's own handlers.
    if (!is_frame_deal || g_client.CURRENT_SCENE != app_state::game) return false;

    const std::string& name = what.target.name();
    const bool voice = name == "auto_bt_voice";
    const bool watching = !get_mine_sitting_state();
    // A player who isn't seated can neither record nor chat through the frame, so these two
    // buttons are left to the view.
    if (watching && (voice || name == "auto_bt_chatting")) {
        if (what.phase != touch::moved) remove_backswallowed_layer();
        return false;
    }

    auto tell = [](event<> what) {
        g_notifyer->notify_ui_event(what);
        return true;
    };
    switch (what.phase) {
        case touch::began:
            if (!voice) return false;
            voice_from = what.at;
            return tell(notify_frame_user_start_record);
        case touch::moved:
            if (!voice) return false;
            // Measured from the last point that was told, not from the start: from (100, 100) a
            // finger at (112, 116) is exactly 20 away and stays untold, one at (115, 120) is 25
            // away and becomes the new origin.
            if (distance(voice_from, what.at) <= voice_step) return true;
            voice_from = what.at;
            return tell(notify_frame_user_move_record);
        case touch::cancelled: return voice && tell(notify_frame_user_cancel_record);
        case touch::ended: break;
    }

    static const std::unordered_map<std::string_view, event<>> releases{
        {"auto_bt_solution", notify_frame_user_solution}, {"auto_bt_quit", notify_frame_user_quit},
        {"auto_bt_setting", notify_frame_user_setting},   {"auto_bt_voice", notify_frame_user_stop_record},
        {"auto_bt_chatting", notify_frame_user_chatting}, {"bt_cancel_auto", notify_frame_cancel_auto}};
    if (auto found = releases.find(name); found != releases.end()) return tell(found->second);

    constexpr std::string_view portrait = "auto_user_portrait_";
    // Exactly one digit may follow the prefix: "auto_user_portrait_3" tells 3,
    // "auto_user_portrait_12" nothing. The view's own handler still gets the touch, since false is
    // returned.
    if (name.size() == portrait.size() + 1 && name.starts_with(portrait) && std::isdigit(name.back()))
        g_notifyer->notify_ui_event(notify_frame_show_user_info, {name.back() - '0'});
    return false;
}

void view::auto_close_at_clicked(const std::string& inside) {
    release_auto_close();
    if (!root) return;
    auto& layer = root->add<node>();
    layer.set_size(the_screen().design_size());
    // Claims only points outside the panel, so that touches inside pass on to its controls. If the
    // panel isn't found, nothing is claimed and the view stays open.
    layer.set_claim([this, inside](vec2 at) {
        node* panel = named(inside);
        return panel && !panel->window_bounds().contains(at);
    });
    layer.on_touch([this](const touch& what) {
        if (what.phase != touch::began) return;
        g_audio->play_effects();
        remove();
    });
    outside_layer = layer;
}

void view::auto_close_at_clicked_delay(const std::string& inside, double seconds) {
    delayViewFun("view_audo_click_delay", seconds, [this, inside] { auto_close_at_clicked(inside); });
}

void view::release_auto_close() {
    if (outside_layer) outside_layer->remove();
    outside_layer = {};
}

// ---- time and pictures

void view::delayViewFun(const std::string& name, double seconds, std::function<void()> call) {
    auto& entry = delays[name];
    // Asking again under the same name restarts the wait and drops the earlier call.
    the_clock().cancel(entry);
    entry = the_clock().after(seconds, [this, name, call = std::move(call)] {
        // The entry goes before the call, so that the call may set a new delay under the same name
        // without losing it.
        delays.erase(name);
        call();
    });
}

void view::clearViewDealy() {
    for (auto& [name, entry] : std::exchange(delays, {})) the_clock().cancel(entry);
}

void view::request_user_portrait(int user) {
    // The listener is added once, at the first request, whichever user that is for; user 0 adds it
    // and asks for nothing.
    if (!std::exchange(hears_heads, true))
        listen(ui_notify_update_new_head_url, [this](const head_address& known) {
            // erase() answers 0 for a user this view isn't waiting for, so addresses wanted
            // elsewhere start no request here.
            if (load_head_uid_list.erase(known.uid)) request_user_portrait(known.uid);
        });

    if (user == 0) return;
    if (rooms().heads.await_address(user)) {
        load_head_uid_list.insert(user);
        return;
    }
    // A frame later, so that who asks while opening hears of a picture that is there already.
    after(1. / 60, [user] { rooms().heads.download(user, rooms().heads.address(user)); });
}

}  // namespace lumora
