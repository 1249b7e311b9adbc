// Views on more than fits: free scrolling, a list of nodes, and a list that reuses a few rows for thousands.
// A press inside lets the row have it until the finger has clearly moved; then the row gets a cancel.
#pragma once

#include "engine/picture.h"

namespace lumora {

class scroll_view : public panel {
public:
    enum class direction { vertical, horizontal, both };

    scroll_view();
    explicit scroll_view(extent size, direction way = direction::vertical);

    node& content();  // what is moved; its size is the whole that can be seen
    void set_content_size(extent size);
    void set_direction(direction way);
    void set_bounce(bool yes);

    // How far the content's upper left corner lies beyond the view's: 0 at the top, greatest_offset() at the
    // end. Code may set it beyond both; it then swings back, unless held.
    vec2 offset() const { return moved; }
    void set_offset(vec2 offset);
    vec2 greatest_offset() const;
    void scroll_to(vec2 offset, double seconds);

    // Called whenever the offset changes, also by code.
    void on_scroll(std::function<void()> scrolled);
    // A pull beyond an end by more than 45, told once it is let go: −1 before the start, 1 beyond the end.
    void on_over_pull(std::function<void(int end)> pulled);

    void touched(const touch& what) override;
    void set_size(extent size) override;
    std::unique_ptr<node> copy() const override;

protected:
    virtual void moved_to(vec2 offset);

private:
    friend class tree;
    struct state;
    std::shared_ptr<state> self;
    vec2 moved;
};

// Children one below the other (or side by side), each in its own size.
class list_view : public scroll_view {
public:
    list_view();
    explicit list_view(extent size, direction way = direction::vertical);

    void set_gap(float units);
    node& push(std::unique_ptr<node> item);
    node& insert(std::unique_ptr<node> item, std::size_t index);
    void remove_item(std::size_t index);
    void clear_items();
    const std::vector<handle<node>>& items() const { return rows; }
    void show_item(std::size_t index);  // scrolls just as far as needed
    void arrange();                     // after an item changed its size
    // New items are copies of this one.
    void set_model(std::unique_ptr<node> model);
    node& push_model();

    std::unique_ptr<node> copy() const override;

private:
    std::vector<handle<node>> rows;
    std::shared_ptr<node> model;
    float gap = 0;
};

// Rows of one size for any number of entries; only those in sight exist.
class reuse_list : public scroll_view {
public:
    reuse_list();
    explicit reuse_list(extent size, direction way = direction::vertical);

    struct source {
        std::function<std::size_t()> count;
        std::function<extent(std::size_t index)> row_size;
        std::function<std::unique_ptr<node>()> make_row;
        std::function<void(node& row, std::size_t index)> fill;
    };
    void set_source(source from);

    void reload();  // asks for everything anew and goes to the start
    void refresh_row(std::size_t index);
    node* row(std::size_t index);   // null while out of sight
    std::size_t rows_made() const;  // how many exist

protected:
    void moved_to(vec2 offset) override;

private:
    struct rows;
    std::shared_ptr<rows> kept;
};

}  // namespace lumora
