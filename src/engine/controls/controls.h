// What players press, move and type into.
#pragma once

#include "engine/scene/image.h"
#include "engine/scene/text.h"

namespace lumora {

// A picture with three looks and, if wanted, a caption. Without a dimmed picture of its own it fades when
// dimmed.
class button : public image {
public:
    button();
    explicit button(const std::string& normal, const std::string& pressed = "",
                    const std::string& dimmed = "");

    // The first one is what show_picture() sets too; the others are drawn in the button's size.
    void set_pictures(const std::string& normal, const std::string& pressed, const std::string& dimmed);

    void set_text(std::string text);
    label& caption();  // made when first asked for
    // Where the caption lies, from the middle; a pressed picture mirrors it, as the face sinks below its
    // edge.
    void set_caption_way(vec2 way);

    // Called when a press is released inside. The touch handler of the node hears all phases beside it.
    void on_click(std::function<void()> clicked);

    // How much the pressed button is drawn larger; −0.1 shrinks it to 0.9. Its scale stays what it is.
    void set_zoom(float share);

    // Takes no touches and looks dimmed. The two can also be set apart.
    void set_enabled(bool yes);
    void set_dimmed(bool yes);
    bool dimmed() const { return is_dimmed; }
    bool looks_pressed() const { return is_held && touchable(); }

    void touched(const touch& what) override;
    void set_size(extent size) override;
    void draw(canvas& on) override;
    void draw_branch(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    label* words() const;
    void place_caption();

    std::string pressed_picture, dimmed_picture;
    std::function<void()> clicked;
    vec2 caption_way;
    float zoom = 0;
    bool is_dimmed = false;
    bool is_held = false;
};

class check_box : public image {
public:
    check_box();
    check_box(const std::string& empty, const std::string& checked);

    // Each can be the whole box.
    void set_pictures(const std::string& empty, const std::string& checked);

    bool checked() const { return on; }
    void set_checked(bool yes);  // tells nobody
    void on_change(std::function<void(bool checked)> changed);

    void touched(const touch& what) override;
    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    std::string marked;
    std::function<void(bool)> changed;
    bool on = false;
};

// A bar of which a share is shown, from the left. With a nine-slice its ends keep their shape.
class loading_bar : public image {
public:
    loading_bar();
    explicit loading_bar(const std::string& picture);

    float percent() const { return share; }
    void set_percent(float percent);  // 0 to 100

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    float share = 100;
};

// A knob on a track. A press anywhere on it moves the knob there.
class slider : public node {
public:
    slider();
    slider(const std::string& track, const std::string& filled, const std::string& knob);

    float percent() const { return share; }
    void set_percent(float percent);  // 0 to 100; tells nobody
    void on_change(std::function<void(float percent)> changed);

    void touched(const touch& what) override;
    bool hit(vec2 window_point) const override;  // the knob may stick out
    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

private:
    void arrange();

    std::function<void(float)> changed;
    float share = 0;
};

// A picture of which a sector is shown, clockwise from the top.
class radial_progress : public image {
public:
    radial_progress();
    explicit radial_progress(const std::string& picture);

    float percent() const { return share; }
    void set_percent(float percent);

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    float share = 100;
};

// A field to type into, with the system's input methods: what is not chosen yet is underlined. Length is
// counted in characters.
class edit_box : public node {
public:
    enum class notice { began, changed, returned, ended };
    enum class mode { any, numeric, several_lines };
    static constexpr color usual_text_color{74, 52, 35}, usual_hint_color{127, 102, 80};

    edit_box();
    explicit edit_box(extent size, const std::string& background = "");

    // The focused one is shown instead while the field is typed into; empty: no other.
    void set_background(const std::string& picture, image::nine_slice corners = {},
                        const std::string& focused = "");
    void set_text(std::string text);
    const std::string& text() const { return typed; }
    void set_hint(std::string text);
    void set_style(text_style style);
    void set_colors(color text, color hint);
    void set_mode(mode how);
    void set_longest(int characters);  // 0: no bound
    void set_secret(bool yes);         // dots in place of letters
    void set_centred(bool yes);        // a single line, while it fits
    void set_capitals(bool yes);       // Latin letters are typed as capitals

    void on_notice(std::function<void(notice)> told);
    void focus();
    void leave();  // ends the entry, as a press elsewhere does
    bool focused() const { return is_focused; }
    // In the window; input methods open beside it.
    rect cursor_place() const;

    void touched(const touch& what) override;
    void on_exit() override;
    void draw_branch(canvas& on) override;
    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

private:
    friend class screen;  // brings what is typed
    void insert(std::string_view text);
    void key(std::string_view name);
    void compose(std::string_view unfinished);

    label* words() const;
    bool takes(std::string_view letter) const;
    std::string as_shown(std::string_view part) const;
    float wrap_width() const;
    vec2 text_place() const;
    vec2 end_of(const std::string& text) const;
    void show_ground();
    void refresh();
    void blink();
    void underline(canvas& on) const;
    void put_cursor(vec2 at);
    void tell(notice what);

    std::string picture, focused_picture;
    std::string typed, hint, unfinished;
    std::size_t cursor = 0;       // in bytes of `typed`, before what is unfinished
    vec2 cursor_foot, last_foot;  // where it stands, and where it would without what is unfinished
    text_style letters;
    color text_color = usual_text_color, hint_color = usual_hint_color;
    mode how = mode::any;
    int longest = 0;
    bool secret = false;
    bool centred = false;
    bool capitals = false;
    bool is_focused = false;
    bool cursor_lit = false;
    std::function<void(notice)> told;
};

}  // namespace lumora
