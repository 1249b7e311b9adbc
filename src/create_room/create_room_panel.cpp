/*
 * Shows the rules of one game as rows of buttons, toggles and multipliers, and turns presses into
 * choices. The choices and the reasons to refuse one are kept in chosen; the nodes only mirror
 * them. bind_rows has to run once before anything is shown, as it sets the texts and touch
 * handlers. After that each change goes to chosen first and ends in redraw, which brings all rows
 * up to date, because one choice may affect what other rows allow.
 */
#include "create_room/create_room_panel.h"

#include "core/views/buttons.h"
#include "core/views/toast.h"
#include "engine/controls/controls.h"
#include "engine/controls/layout.h"
#include "engine/controls/scrolling.h"

namespace lumora {

namespace {

constexpr color chosen_color{229, 68, 19}, plain_color{150, 109, 79}, listed_color{109, 76, 65};
constexpr int faded = 160;

// An objection without text is a silent refusal, and redraw makes such cells deaf to touches.
void tell(const std::optional<objection>& why) {
    if (why && !why->text.empty()) show_finish_tip(why->text, why->seconds);
}

// "8局(", the card, "1)": each follows the one before.
void show_cost(node& option, int room_cards) {
    // Options that lack any of the three nodes have no cost to show and are left as they are.
    auto* words = option.find<label>("label_type");
    auto* cost = option.find<label>("label_fangka");
    node* card = option.find("img_fangka");
    if (!words || !cost || !card) return;
    cost->set_text(std::to_string(room_cards) + ")");
    // Needs the final text of the label, whose width it uses: words at 10 and 60 wide put the card
    // at 74. The cost is then placed from the card's new position.
    card->set_x(words->position().x + words->size().width + 4);
    cost->set_x(card->position().x + card->bounds().size.width + 4);
}

}  // namespace

CreateRoomPanel::CreateRoomPanel(int game_id, bool offers_robots) : chosen(game_id, offers_robots) {
    // The layout comes from the game's description, which is at hand because chosen is initialised
    // before the body runs.
    layout = chosen.game().layout;
    use_root = true;
}

void CreateRoomPanel::bind_rows() {
    root_node().set_size(parent()->size());
    arrange_layout(root_node());
    // The handlers bound here keep references to the rows, so the game's rows must stay in place
    // as long as the panel can be touched.
    for (const rule_row& row : chosen.game().rows) {
        if (row.kind == row_kind::buttons) bind_buttons(row);
        if (row.kind == row_kind::toggle) bind_toggle(row);
        if (row.kind == row_kind::multiplier) bind_multiplier(row);
    }
    if (has("btn_help_auto_ready"))
        gt::addWidgetBtnTouchListener(get("btn_help_auto_ready"), [this] {
            node& tips = get("tips_auto_ready");
            tips.set_visible(!tips.visible());
        });
    if (has("panel_robote") && !chosen.offers_robots()) {
        get("panel_robote").set_visible(false);
        get("panel_robote").set_size({});
        // Arranged again after the robot panel has shrunk to nothing, to close the gap it would
        // leave in the list.
        get<list_view>("scroll_view").arrange();
    }
}

void CreateRoomPanel::initCreate() {
    chosen.initCreate();
    // A list left open would otherwise still lie over the rows when the panel is shown again.
    for (const rule_row& row : chosen.game().rows)
        if (row.kind == row_kind::multiplier) get(row.drop_down).set_visible(false);
    if (has("tips_auto_ready")) get("tips_auto_ready").set_visible(false);
    redraw();
}

void CreateRoomPanel::updateCacheData() {
    chosen.updateCacheData();
    redraw();
}

void CreateRoomPanel::show_rules(const game_rules& rules) {
    chosen.take(rules);
    redraw();
}

// ---- presses

node& CreateRoomPanel::option_node(const rule_row& row, int option) {
    // Buttons are numbered from 1 in the layout: node "x" with option 2 is "x2". Other kinds have
    // a single node, whatever the option.
    return get(row.kind == row_kind::buttons ? row.node + std::to_string(option) : row.node);
}

// A group has room for the longest list of any game.
void CreateRoomPanel::bind_buttons(const rule_row& row) {
    // Goes on to the first number that the layout lacks. With six cells and four options, cells 5
    // and 6 are hidden and get no handler, and redraw does not reach them.
    for (int option = 1; has(row.node + std::to_string(option)); ++option) {
        node& cell = option_node(row, option);
        cell.set_visible(option <= std::ssize(row.options));
        if (!cell.visible()) continue;
        set_text(cell, "label_type", row.options[option - 1].name);
        show_cost(cell, row.options[option - 1].room_cards);
        gt::addWidgetBtnTouchListener(cell, [this, &row, option] { choose(row, option); });
    }
}

void CreateRoomPanel::bind_toggle(const rule_row& row) {
    set_text(option_node(row), "label_type", row.options.front().name);
    // The negation makes 1 of 0, and 0 of any other choice.
    gt::addWidgetBtnTouchListener(
        option_node(row), [this, &row] { choose(row, !chosen.choice(row.key)); },
        row.grows ? gt::press_scale::usual : gt::press_scale::none);
}

// The cell's tag is the option that its button names, and to which it returns when it is ticked again.
void CreateRoomPanel::bind_multiplier(const rule_row& row) {
    node& cell = option_node(row);
    cell.set_tag(1);
    set_text(cell, "label_type", row.caption);
    cell.on_touch([this, &row](const touch& what) {
        if (what.phase == touch::ended) switch_multiplier(row);
    });
    gt::addWidgetBtnTouchListener(
        get(cell, "select_btn"), [this, &row] { showTouchPanel(row); }, gt::press_scale::none);
    get(row.drop_down).on_touch([](const touch& what) {
        // A touch on the list's ground closes it and leaves the choice as it was.
        if (what.phase == touch::ended) what.target.set_visible(false);
    });
}

void CreateRoomPanel::choose(const rule_row& row, int option) {
    tell(chosen.choose(row, option));
    // Drawn again after a refusal too, so that the ticks match what chosen holds.
    redraw();
}

void CreateRoomPanel::switch_multiplier(const rule_row& row) {
    // A ticked cell goes to 0, an unticked one to the option in its tag. If that is refused and
    // the objection names another option, this one is taken: tag 3 with instead 2 chooses 2. With
    // instead 0 the refused option is passed on, and choose tells the reason.
    const int wanted = chosen.choice(row.key) ? 0 : option_node(row).tag();
    const auto why = chosen.refused(row, wanted);
    choose(row, why && why->instead ? why->instead : wanted);
}

// The list lies over all rows, below its button where there is room, else above it.
void CreateRoomPanel::showTouchPanel(const rule_row& row) {
    // Option 1 stands for the whole row here: when it is refused, the list stays shut.
    if (const auto why = chosen.refused(row, 1)) return tell(why);
    node& list = get(row.drop_down);
    node& model = get(list, "panel_di");
    node& ground = get(list, "img_di");
    const auto [width, height] = model.size();
    const float length = height * float(row.options.size());
    const node& opener = get(option_node(row), "select_btn");
    // The button and the list have different parents, so the position goes through window
    // coordinates.
    const vec2 below = list.from_window(opener.to_window({0, 0}));
    const float above = std::min(below.y + opener.size().height + length, list.size().height);
    // The list hangs down from top. With four items of 50 its length is 200: a button at height
    // 300 has room, and top is 300. At height 100 with a button 40 high, top is 340, so the list
    // ends at 140, on the button's upper edge. It is kept within the list node's right and upper
    // edges.
    const vec2 top{std::min(below.x, list.size().width - width), below.y >= length ? below.y : above};
    ground.set_size({width, length});
    ground.set_position(top);

    for (int option = 1; option <= std::ssize(row.options); ++option) {
        const std::string name = "item_" + std::to_string(option);
        // Items are cloned at the first opening and found by name at the next, so they do not pile
        // up.
        node& item = list.child(name) ? *list.child(name) : list.adopt(model.clone());
        item.set_name(name);
        item.set_visible(true);
        item.set_position(top - vec2{0, height * float(option - 1)});
        auto& words = get<label>(item, "label_value");
        words.set_text(row.options[option - 1].name);
        words.set_color(option == chosen.choice(row.key) ? chosen_color : listed_color);
        gt::addWidgetBtnTouchListener(item, [this, &row, &list, option] {
            choose(row, option);
            list.set_visible(false);
        });
    }
    list.set_visible(true);
}

// ---- what shows

void CreateRoomPanel::redraw() {
    for (const rule_row& row : chosen.game().rows) {
        const bool several = row.kind == row_kind::buttons;
        const int choice = chosen.choice(row.key);
        // Toggles and multipliers have one cell, which is judged by option 1.
        for (int option = 1; option <= (several ? std::ssize(row.options) : 1); ++option) {
            node& cell = option_node(row, option);
            const auto why = chosen.refused(row, option);
            cell.set_visible(chosen.is_shown(row));
            // A refused option that has a reason stays touchable, so that a press can tell it. One
            // without a reason is faded and takes no touch.
            cell.set_touchable(!why || !why->text.empty());
            cell.set_opacity(cell.touchable() ? 255 : faded);
            setBtnEnabled(cell, several ? option == choice : choice != 0);
        }
        if (row.kind == row_kind::multiplier) redraw_multiplier(row);
    }
}

void CreateRoomPanel::redraw_multiplier(const rule_row& row) {
    node& cell = option_node(row);
    const int choice = chosen.choice(row.key);
    // At 0 the tag keeps the last option, which the button goes on naming and a new tick brings
    // back. It has to stay between 1 and the number of options, or the lookup below throws.
    if (choice != 0) cell.set_tag(choice);
    node& opener = get(cell, "select_btn");
    opener.set_visible(choice != 0 || row.lists_while_off);
    // Takes over what redraw has just set on the cell, so this must run after the cell is done.
    opener.set_touchable(cell.touchable());
    set_text(opener, "label_type", row.options.at(cell.tag() - 1).name);
}

void CreateRoomPanel::setBtnEnabled(node& option, bool ticked) {
    get<check_box>(option, "check_box").set_checked(ticked);
    // Not every option has a cost label; the cast gives null for a missing child, which is
    // skipped.
    for (const char* name : {"label_type", "label_fangka"})
        if (auto* words = dynamic_cast<label*>(option.child(name))) setLabelEnabled(*words, ticked);
}

// Static in use: the dialog colours the labels of its own two switches with it as well.
void CreateRoomPanel::setLabelEnabled(label& words, bool chosen) {
    words.set_color(chosen ? chosen_color : plain_color);
}

}  // namespace lumora
