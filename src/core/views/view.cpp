/*
 * Turns a layout into a working view: loading registers its named nodes and wires their touches,
 * and later calls find them by name. Entering a scene pops the panel in and then calls opened(). A
 * touch that is heard passes the table's frame and the subclass before a release starts the call
 * stored on the control. Closing runs through remove(), which first ends what the view hears and
 * then pops it out or drops it at once. init() must have succeeded before the view enters a scene,
 * because popping in works on the root that it sets.
 */
#include "core/views/view.h"

#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/tracking.h"
#include "core/views/audio_manager.h"
#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "engine/controls/layout.h"
#include "engine/scene/action.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "engine/system/guard.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr const char* pressed_value = "pressed";  // a control keeps its call, so that the two end together

bool came_by_update(const std::string& layout) {
    const std::string place = files().full_path(layout.ends_with(".json") ? layout : layout + ".json");
    return place.starts_with((files().writable() / "upd").string());
}

// There are none before the log-in.
void click() {
    if (g_audio) g_audio->play_effects();
}

}  // namespace

view::view() = default;

// Delayed calls hold `this`, so none may outlast the view. on_exit() cancels them too, but a view
// that never entered a scene comes only through here.
view::~view() { clearViewDealy(); }

// ---- opening

bool view::init(const std::string& layout) {
    gt::track_layout(layout);
    auto load = [&] {
        return load_layout(layout, [this](node& made, std::string_view) { register_control(made); });
    };
    // Only the layout of a root view that lies in the update folder gets a second try, and only
    // once clearCacheFile() reports success. Any other failure goes straight to the log.
    auto loaded = load();
    // An updated layout that can't be shown must not keep the player out for ever.
    if (!loaded && is_root && came_by_update(layout) && Launcher::clearCacheFile()) loaded = load();
    if (!loaded) {
        log_warning("读取", layout, "失败!");
        return false;
    }

    layout_path = layout;
    loaded.root->set_size(the_screen().design_size());
    arrange_layout(*loaded.root);
    // Added before the layout's root: this layer claims every touch, so it must not come in front
    // of the controls.
    if (!use_root) swallow_touches();
    root = adopt(std::move(loaded.root));
    if (loaded.run_timeline) loaded.run_timeline(*root);
    return true;
}

void place_view(node& parent, std::unique_ptr<view> made, std::string_view name) {
    // A level listed for the name wins. Without one, a dialog gets dialog_level and anything else
    // 0.
    const int level = game_show_level(name).value_or(made->is_dialog() ? dialog_level : 0);
    if (made->name().empty()) made->set_name(std::string(name));
    put_at_level(parent, std::move(made), level, game_scene_tag(name).value_or(0));
}

void view::swallow_touches() {
    auto& layer = add<node>();
    layer.set_name("view_background_layer");
    layer.set_size(the_screen().design_size());
    layer.set_claim([](vec2) { return true; });
    layer.set_touchable(true);
    background_layer = layer;
}

// What is half open could not be closed by its own buttons.
void view::on_enter() {
    // on_exit() has set this. A view that enters a scene again could otherwise not be closed,
    // because remove() returns at once while it is true.
    is_closing = false;
    if (guarded("opening a view", [this] {
            pop_in();
            opened();
        }))
        return;
    if (is_root)
        g_app_frame->leave_broken_state();
    else
        remove();
}

void view::on_exit() {
    clearViewDealy();
    is_closing = true;
    uninit();
    remove_backswallowed_layer();
}

void view::rest_if_unasked() {
    if (!the_screen().hears_player()) let_rest(*this);
}

// ---- closing

void view::uninit() {
    events().forget(*this);
    heads.uninit();
    release_auto_close();
}

void view::remove() {
    // A second call during the pop-out changes nothing, so the animation isn't started twice.
    if (is_closing) return;
    is_closing = true;
    let_rest(*this, for_good);
    uninit();
    if (root) root->stop_actions();
    if (background_layer) background_layer->remove();
    remove_backswallowed_layer();
    if (is_easebackout && popping() && running())
        pop_out();
    else
        node::remove();
}

node* view::popping() const {
    node* panel = named("auto_bg");
    return panel ? panel : named("f_bg");
}

void view::pop_in() {
    node* panel = is_easebackout ? popping() : nullptr;
    // Without a panel to animate, on_easebackout() comes at once and so before opened(). With one
    // it comes 0.2 seconds later, after opened(). Subclasses must not count on one order.
    if (!panel) {
        on_easebackout();
        return;
    }
    // Must come before `rest` is read, so that the pop-in ends at the fitted size: a panel of
    // scale 1 that is fitted to 0.8 starts at 0.768 and comes to rest at 0.8.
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
    // Waits a little longer than the 0.2 seconds of the animations. It has to be node::remove(),
    // since view::remove() returns at once when is_closing is set.
    after(0.3, [this] { node::remove(); });
}

void view::checkIpaScale(float factor) {
    if (node* panel = popping()) checkIpaScale(*panel, factor);
}

void view::checkIpaScale(node& panel, float factor) {
    // The flag belongs to the view, not to the panel: after one panel has been scaled, calls for
    // another do nothing. On other screens it stays unset.
    if (is_ipa() && !std::exchange(hasCheckIpa, true)) panel.set_scale(panel.scale() * factor);
}

// ---- nodes

node* view::named(const std::string& name) const {
    // For "auto_bg/title" the slash is at 7: "auto_bg" is looked up among the registered nodes,
    // then "title" below it. Without a slash, substr() takes the whole name.
    const auto below = name.find('/');
    auto found = nodes.find(name.substr(0, below));
    node* there = found == nodes.end() ? nullptr : found->second.get();
    return there && below != name.npos ? there->find(name.substr(below + 1)) : there;
}

void view::report_missing(const std::string& name) const {
    log_warning_once(layout_path + " has no " + name + " of the kind asked for");
}

void view::set_text(const std::string& name, const std::string& text) { show_text(named(name), name, text); }

void view::set_text(node& branch, const std::string& name, const std::string& text) {
    show_text(branch.find(name), name, text);
}

void view::show_text(node* shows, const std::string& name, const std::string& text) {
    if (auto* pressed = dynamic_cast<button*>(shows))
        pressed->set_text(text);
    else if (auto* digits = dynamic_cast<digit_label*>(shows))
        digits->set_text(text);
    else if (auto* field = dynamic_cast<edit_box*>(shows))
        field->set_text(text);
    else
        found_or_inert<label>(shows, name).set_text(text);
}

// ---- touches

void view::adapter(node& added) {
    // Registers what lies below `added`, but not `added` itself.
    for (auto& child : added.children()) {
        register_control(*child);
        adapter(*child);
    }
}

void view::register_control(node& made) {
    game_adapter->AdapterPosition(&made);
    // Of several nodes with one name the last registered is kept; the others are reached by a path
    // through their panel.
    if (!made.name().empty()) nodes[made.name()] = made;

    if (auto* pressed = dynamic_cast<button*>(&made)) {
        pressed->set_zoom(-0.1f);
        // Kept across hear(), so that a button the layout has disabled stays disabled.
        const bool enabled = made.touchable();
        hear(made);
        made.set_touchable(enabled);
    } else if (made.touchable() && dynamic_cast<image*>(&made) && !dynamic_cast<check_box*>(&made)) {
        hear(made);
    }
}

void view::hear(node& control) {
    control.on_touch([this](const touch& what) { control_heard(what); });
}

void view::control_heard(const touch& what) {
    const bool released = what.phase == touch::ended;
    if (what.phase == touch::cancelled || (released && !what.target.value("bswallowed", true)))
        remove_backswallowed_layer();
    // The order decides who gets the touch: what the frame takes never reaches control_touched(),
    // and what either takes starts no call. Both see every phase, the stored call only a release.
    if (frame_hears(what) || control_touched(what) || !released) return;
    // A copy, so that the call stays whole while it runs, even if it removes the control that
    // holds it.
    const auto pressed = what.target.value<std::function<void()>>(pressed_value);
    if (!pressed) return;
    click();
    pressed();
}

void view::on_press(const std::string& name, std::function<void()> pressed) {
    node* control = named(name);
    if (!control) return report_missing(name);
    // Buttons have been heard since register_control(); hearing them here again is not needed.
    if (!dynamic_cast<button*>(control)) hear(*control);
    control->set_value(pressed_value, std::move(pressed));
}

void view::on_check(const std::string& name, std::function<void(bool)> changed) {
    get<check_box>(name).on_change(std::move(changed));
}

void view::on_slide(const std::string& name, std::function<void(float)> moved) {
    get<slider>(name).on_change(std::move(moved));
}

bool view::frame_hears(const touch& what) {
    if (!is_frame_deal || g_client.CURRENT_SCENE != app_state::game) return false;
    // A button that is closed to a watcher is not given to the frame. The touch goes on to the
    // view, after whatever covers the table has gone.
    if (!frame_buttons::closed_to_watcher(what)) return of_frame.hears(what);
    remove_backswallowed_layer();
    return false;
}

void view::auto_close_at_clicked(area inside) {
    release_auto_close();
    if (!root) return;
    // Without an `auto_bg` every point counts as inside, so no press closes the view.
    if (!inside)
        inside = [this](vec2 at) {
            node* panel = named("auto_bg");
            return !panel || panel->window_bounds().contains(at);
        };
    auto& layer = root->add<node>();
    layer.set_size(the_screen().design_size());
    // Claims only points outside, so presses inside still reach the controls.
    layer.set_claim([inside = std::move(inside)](vec2 at) { return !inside(at); });
    layer.on_touch([this](const touch& what) {
        if (what.phase != touch::began) return;
        click();
        remove();
    });
    outside_layer = layer;
}

void view::auto_close_at_clicked_delay(area inside, double seconds) {
    delayViewFun("view_audo_click_delay", seconds, [this, inside] { auto_close_at_clicked(inside); });
}

void view::release_auto_close() {
    if (outside_layer) outside_layer->remove();
    outside_layer = {};
}

// ---- time

void view::delayViewFun(const std::string& name, double seconds, std::function<void()> call) {
    auto& entry = delays[name];
    the_clock().cancel(entry);
    entry = the_clock().after(seconds, [this, name, call = std::move(call)] {
        // Erased before the call, which may set a new delay under the same name. Erasing
        // afterwards would lose that one's handle, and nothing could cancel it.
        delays.erase(name);
        call();
    });
}

void view::cancelViewFun(const std::string& name) {
    if (const auto entry = delays.extract(name)) the_clock().cancel(entry.mapped());
}

void view::clearViewDealy() {
    // The map is emptied first, so the loop walks a copy that nothing else can change.
    for (auto& [name, entry] : std::exchange(delays, {})) the_clock().cancel(entry);
}

}  // namespace lumora
