// Views on more than fits: free scrolling, a list of nodes, and a list that reuses a few rows for thousands.
// A press inside lets the row have it until the finger has clearly moved; then the row gets a cancel.
#pragma once

#include "engine/scene/image.h"

namespace lumora {

class scroll_view : public panel {
public:
    enum class direction { vertical, horizontal, both };

    scroll_view();
    explicit scroll_view(extent size, direction way = direction::vertical);

    node& content();  // what is moved; its size is the whole that can be seen
    void set_content_size(extent size);
    void set_direction(direction way) { ways = way; }
    void set_bounce(bool yes) { bounces = yes; }

    // How far the content's upper left corner lies beyond the view's: 0 at the top, greatest_offset() at the
    // end. Code may set it beyond both; it then swings back, unless held.
    vec2 offset() const { return moved; }
    void set_offset(vec2 offset);
    vec2 greatest_offset() const;
    void scroll_to(vec2 offset, double seconds);
    // By the mouse's wheel, a row or so for each notch. At an end each one counts as a pull beyond it.
    void turn(vec2 notches);

    // Called whenever the offset changes, also by code.
    void on_scroll(std::function<void()> scrolled);
    // A pull beyond an end by more than 45, told once it is let go: −1 before the start, 1 beyond the end.
    void on_over_pull(std::function<void(int end)> pulled);

    void touched(const touch& what) override;
    bool takes_over(const touch& what) override;
    void set_size(extent size) override;
    void on_exit() override;
    std::unique_ptr<node> copy() const override;

protected:
    void look_like(const scroll_view& other);
    // The offset as it should look; lists follow it.
    virtual void moved_to(vec2 offset);
    bool sideways() const { return ways == direction::horizontal; }
    bool has_content() const;

private:
    void move_to(vec2 offset);
    void stop_gliding();
    void swing_back();
    vec2 inside(vec2 offset) const;

    void press(vec2 at);
    void pull(vec2 to);
    void let_go();
    void run_on();
    vec2 way_between(vec2 from, vec2 to) const;

    direction ways = direction::vertical;
    bool bounces = true;
    vec2 moved;
    action_id gliding = 0;
    std::function<void()> scrolled;
    std::function<void(int)> over_pulled;

    struct sample {
        vec2 at;
        double time = 0;
    };
    bool held = false;
    vec2 last_at;
    sample recent, before_recent;
};

// Children one below the other (or side by side), each in its own size.
class list_view : public scroll_view {
public:
    list_view() = default;
    explicit list_view(extent size, direction way = direction::vertical) : scroll_view(size, way) {}

    void set_gap(float units);
    node& push(std::unique_ptr<node> item);
    node& insert(std::unique_ptr<node> item, std::size_t index);
    void clear_items();
    const std::vector<std::unique_ptr<node>>& items() { return content().children(); }
    void arrange();  // after an item changed its size or left by itself

    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

private:
    float gap = 0;
};

// Rows for any number of entries; only those in sight exist.
class reuse_list : public scroll_view {
public:
    reuse_list() = default;
    explicit reuse_list(extent size, direction way = direction::vertical) : scroll_view(size, way) {}

    // Each may be left out; without a count there are no rows.
    struct source {
        std::function<std::size_t()> count;
        std::function<extent(std::size_t index)> row_size;
        std::function<std::unique_ptr<node>()> make_row;
        std::function<void(node& row, std::size_t index)> fill;
    };
    void set_source(source from);

    void reload();  // asks for everything anew, and stays where it is as far as the list reaches
    void refresh_row(std::size_t index);
    node* row(std::size_t index);                          // null while out of sight
    std::size_t rows_made() const { return rows.size(); }  // how many exist

    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

protected:
    void moved_to(vec2 offset) override;

private:
    static constexpr std::size_t unused = static_cast<std::size_t>(-1);
    struct made_row {
        handle<> shown;
        std::size_t index = unused;
    };
    made_row& free_row();
    void show_rows();

    source from;
    std::vector<float> starts;  // of each entry, and the end of the last
    std::vector<made_row> rows;
};

}  // namespace lumora
