// What players press, move and type into.
#pragma once

#include "engine/picture.h"
#include "engine/text.h"

namespace lumora {

// A picture with three looks and, if wanted, a caption. Without a dimmed picture of its own it fades when
// dimmed.
class button : public image {
public:
    button();
    button(const std::string& normal, const std::string& pressed = "", const std::string& dimmed = "");

    void set_pictures(const std::string& normal, const std::string& pressed, const std::string& dimmed);

    void set_text(std::string text);
    label& caption();  // made when first asked for

    // Called when a press is released inside. The touch handler of the node hears all phases beside it.
    void on_click(std::function<void()> clicked);

    // How much the pressed button grows; −0.1 shrinks it to 0.9. The rest scale returns afterwards.
    void set_zoom(float share);

    // Takes no touches and looks dimmed. The two can also be set apart.
    void set_enabled(bool yes);
    void set_dimmed(bool yes);
    bool dimmed() const { return is_dimmed; }
    void set_pressed_look(bool yes);

    void touched(const touch& what) override;
    std::unique_ptr<node> copy() const override;

private:
    void refresh();

    std::string normal, down, dim;
    std::function<void()> clicked;
    handle<label> words;
    float zoom = 0;
    vec2 rest{1, 1};
    bool is_dimmed = false;
    bool is_down = false;
};

class check_box : public image {
public:
    check_box();
    check_box(const std::string& empty, const std::string& checked);

    void set_pictures(const std::string& empty, const std::string& checked);

    bool checked() const { return on; }
    void set_checked(bool yes);  // tells nobody
    void on_change(std::function<void(bool checked)> changed);

    void touched(const touch& what) override;
    std::unique_ptr<node> copy() const override;

private:
    void refresh();

    std::string empty, marked;
    std::function<void(bool)> changed;
    bool on = false;
};

class slider : public node {
public:
    slider();
    slider(const std::string& track, const std::string& filled, const std::string& knob);

    float percent() const { return share; }
    void set_percent(float percent);  // 0 to 100; tells nobody
    void on_change(std::function<void(float percent)> changed);

    void touched(const touch& what) override;
    std::unique_ptr<node> copy() const override;
    void set_size(extent size) override;

private:
    void arrange();

    handle<image> track, filled, knob;
    std::function<void(float)> changed;
    float share = 0;
};

// A bar of which a share is shown, from the left or the right.
class loading_bar : public image {
public:
    loading_bar();
    explicit loading_bar(const std::string& picture);

    float percent() const { return share; }
    void set_percent(float percent);
    void set_from_right(bool yes);

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    float share = 100;
    bool from_right = false;
};

// A picture of which a sector is shown, clockwise from the top unless told otherwise.
class radial_progress : public image {
public:
    radial_progress();
    explicit radial_progress(const std::string& picture);

    float percent() const { return share; }
    void set_percent(float percent);
    void set_counter_clockwise(bool yes);

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    float share = 100;
    bool counter = false;
};

// A field to type into, with the system's input methods. Length is counted in characters.
class edit_box : public node {
public:
    enum class notice { began, changed, returned, ended };
    enum class mode { any, numeric, several_lines };

    edit_box();
    explicit edit_box(extent size, const std::string& background = "");

    void set_background(const std::string& picture, image::nine_slice corners = {});
    void set_text(std::string text);
    const std::string& text() const { return typed; }
    void set_hint(std::string text);
    void set_style(text_style style);
    void set_colors(color text, color hint);
    void set_mode(mode how);
    void set_longest(int characters);  // 0: no bound
    void set_secret(bool yes);         // dots in place of letters

    void on_notice(std::function<void(notice)> told);
    void focus();
    void leave();  // ends the entry, as a press elsewhere does
    bool focused() const;

    void touched(const touch& what) override;
    void on_exit() override;
    void draw(canvas& on) override;
    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

private:
    friend class screen;
    void insert(std::string_view text);
    void key(std::string_view name);
    void compose(std::string_view unfinished);
    void refresh();
    void tell(notice what);

    std::string typed, hint, unfinished;
    std::size_t cursor = 0;  // in characters
    text_style letters;
    color text_color{74, 52, 35}, hint_color{127, 102, 80};
    mode how = mode::any;
    int longest = 0;
    bool secret = false;
    handle<image> ground;
    handle<label> words;
    std::function<void(notice)> told;
};

}  // namespace lumora
