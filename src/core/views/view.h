// Base of every screen, dialog and panel: a layout whose named nodes it finds, wires and hears for. Opened by
//     open<join_room>(parent, arguments of the constructor...);
// and owned by its parent node; everybody else holds a handle. docs/architecture.md shows one whole.
#pragma once

#include <typeindex>

#include "core/events.h"
#include "core/views/frame_buttons.h"
#include "core/views/portraits.h"
#include "engine/controls/controls.h"
#include "engine/scene/node.h"
#include "engine/system/clock.h"

namespace lumora {

class view : public node {
public:
    // Subclasses name their `layout`, as a constant or as a member that the constructor fills, and their own
    // `class_name`: the name of their node, and their place if display_levels.cpp has one for it.
    static constexpr std::string_view class_name = "";

    view();
    ~view() override;

    // Loads the layout and finds its nodes; false (and logged) when there is none. open() calls it.
    bool init(const std::string& layout);

    // Closes the view: it hears and answers nothing from now on, and is gone at once or after its pop-out.
    void remove() override;
    bool closing() const { return is_closing; }

    // Ends what it hears. Comes with every close, and from states for root views that stay on a scene, so
    // maybe twice.
    virtual void uninit();

    node& root_node() const { return *root; }

    // The screen of a state. Where another view closes when it fails to open, this one leads the player out.
    bool is_root = false;
    // Whatever else keeps touches from the screen behind it, or pops in, opens in front of the dialogs that
    // stand.
    bool is_dialog() const { return !is_root && (!use_root || is_easebackout); }

protected:
    // Set in the constructor.
    bool is_easebackout = false;  // pops in and out by its `auto_bg`, else `f_bg`
    bool use_root = false;        // lets touches through where it has no control
    bool is_frame_deal = true;    // at the table, leaves the frame's buttons to the frame

    virtual void opened() {}          // in the running scene, layout bound; each time it enters one
    virtual void on_easebackout() {}  // fully shown
    // For the opened() of what may come without a press of his.
    void rest_if_unasked();

    // ---- its nodes

    // By name, or as "panel/label" where several have the name. A missing one is logged, and an inert node
    // takes its place.
    template <class Node = node>
    Node& get(const std::string& name) {
        return found_or_inert<Node>(named(name), name);
    }
    bool has(const std::string& name) const { return named(name) != nullptr; }
    void set_text(const std::string& name, const std::string& text);  // of whatever shows one

    // The same in one of many branches that are alike, such as the rows of a list.
    template <class Node = node>
    Node& get(node& branch, const std::string& name) {
        return found_or_inert<Node>(branch.find(name), name);
    }
    void set_text(node& branch, const std::string& name, const std::string& text);

    // Finds and hears all below a node that code has added, as if the layout had brought it.
    void adapter(node& added);

    // On nearly square screens, once: a dialog has less room there. Those that pop in are fitted already.
    void checkIpaScale(float factor = 0.8f);
    void checkIpaScale(node& panel, float factor = 0.8f);

    // ---- what it hears

    template <class Payload, class Handler>
    void listen(event<Payload> what, Handler handler) {
        events().listen(*this, what, std::move(handler));
    }

    // A release on a button, picture or panel, with the button's sound.
    void on_press(const std::string& name, std::function<void()> pressed);
    void on_check(const std::string& name, std::function<void(bool checked)> changed);
    void on_slide(const std::string& name, std::function<void(float percent)> moved);

    // Every touch on one of its controls, before on_press; true keeps it from there.
    virtual bool control_touched(const touch&) { return false; }

    // Something that covers the table until the next touch or close goes now. A release does it on controls
    // whose value `bswallowed` is false.
    virtual void remove_backswallowed_layer() {}

    // A press anywhere else closes the view; without an area, `auto_bg` is what counts as inside. The delay
    // keeps the press that opened the view from closing it.
    using area = std::function<bool(vec2 at)>;
    void auto_close_at_clicked(area inside = {});
    void auto_close_at_clicked_delay(area inside = {}, double seconds = 0.3);
    void release_auto_close();

    // ---- time

    // A call that ends with the view; a later one of the same name replaces it.
    void delayViewFun(const std::string& name, double seconds, std::function<void()> call);
    void cancelViewFun(const std::string& name);
    void clearViewDealy();  // all of them

    // ---- players' heads, as portraits.h tells

    void show_portrait(image& head, int user) { heads.show(head, user); }
    void request_user_portrait(int user) { heads.request(user); }

private:
    template <class Node>
    Node& found_or_inert(node* found, const std::string& name) {
        if (auto* wanted = dynamic_cast<Node*>(found)) return *wanted;
        report_missing(name);
        auto& inert = missing[{name, typeid(Node)}];
        if (!inert) inert = std::make_unique<Node>();
        return static_cast<Node&>(*inert);
    }
    void show_text(node* shows, const std::string& name, const std::string& text);
    node* named(const std::string& name) const;
    void report_missing(const std::string& name) const;
    void register_control(node& made);
    void hear(node& control);
    void control_heard(const touch& what);
    bool frame_hears(const touch& what);
    void swallow_touches();
    void pop_in();
    void pop_out();
    node* popping() const;

    bool is_screen() const override { return true; }
    void on_enter() override;
    void on_entered() override { remove_backswallowed_layer(); }
    void on_exit() override;

    handle<node> root;
    handle<node> background_layer;
    handle<node> outside_layer;
    std::string layout_path;
    std::unordered_map<std::string, handle<node>> nodes;
    std::map<std::pair<std::string, std::type_index>, std::unique_ptr<node>> missing;
    std::map<std::string, frame_clock::handle> delays;
    portraits heads{*this};
    frame_buttons of_frame;
    bool hasCheckIpa = false;
    bool is_closing = false;
};

// Where a class of views stands among the others: its z-order and tag, by the name it is known under.
void place_view(node& parent, std::unique_ptr<view> made, std::string_view name);

// Loads the layout of a view that has been made, and shows it. Null when there is none: nothing is shown
// then.
template <class View>
View* open_made(node& parent, std::unique_ptr<View> made) {
    View* shown = made.get();
    if (!made->init(made->layout)) return nullptr;
    place_view(parent, std::move(made), View::class_name);
    return shown;
}

template <class View, class... Arguments>
View* open(node& parent, Arguments&&... arguments) {
    return open_made(parent, std::make_unique<View>(std::forward<Arguments>(arguments)...));
}

// A call for whoever may outlive the node, such as a request: it does nothing once the node has left the
// scene.
template <class Call>
auto while_it_lasts(node& owner, Call call) {
    return [owner = handle<>(owner), call = std::move(call)](auto&&... arguments) {
        if (owner && owner->running()) call(std::forward<decltype(arguments)>(arguments)...);
    };
}

}  // namespace lumora
