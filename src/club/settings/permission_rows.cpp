/*
 * Shows and changes what managers may do, from two maps: granted holds what the server has told,
 * under_way the choices still waiting for their answer. A press writes to under_way and sends a
 * request; a pushed change writes to granted. After either the whole page is drawn again from
 * both, with under_way taking precedence.
 */
#include "club/settings/permission_rows.h"

#include "club/events.h"
#include "club/protocol/requests.h"

namespace lumora {

namespace {

using enum club_permission;
// The position decides the row: index 0 is wired to "item1", so the order must match the layout.
constexpr std::array in_rows = {managerNotice, managerKick,         managerCleanRecord,
                                managerBlack,  managerDismissTable, managerForbiddenDesk};
constexpr color chosen_words{229, 68, 19}, other_words{150, 109, 79};

// Value 0 is "select_1" and value 1 is "select_2".
std::string option_name(int value) { return "select_" + std::to_string(value + 1); }

}  // namespace

permission_rows::permission_rows(tabbed_dialog& dialog, node& page) : dialog(dialog), page(page) {
    for (std::size_t index = 0; index < in_rows.size(); ++index) wire(row(index), in_rows[index]);
    page.on_touch([this](const touch&) {
        for (std::size_t index = 0; index < in_rows.size(); ++index)
            this->dialog.set_shown(row(index), "tips_bg", false);
    });
    dialog.listen(ui_notify_club_setManager_rules_succes, [this](const of_club<manager_rules>& answer) {
        // The club is compared first, so an answer for another club is not counted as the newest.
        if (answer.asked != this->dialog.club.agId || !newest.note()) return;
        granted = answer.told;
        initManagerRulesUi();
    });
    dialog.listen(ui_notify_club_manager_rule_succes, [this](const permission_change& change) {
        if (!granted || change.agId != this->dialog.club.agId) return;
        // An answer asked for before this change may still carry the old value and would undo it.
        newest.refuse_earlier();
        (*granted)[change.permission] = change.value;
        initManagerRulesUi();
    });
}

node& permission_rows::row(std::size_t index) { return dialog.get(page, "item" + std::to_string(index + 1)); }

void permission_rows::wire(node& row, club_permission permission) {
    for (int value : {0, 1})
        dialog.on_press(row, option_name(value), [=, this] { choose(permission, value); });
    node& bubble = dialog.get(row, "tips_bg");
    dialog.on_press(row, "bt_tips", [&bubble] { bubble.set_visible(!bubble.visible()); });
    dialog.on_press(row, "tips_bg", [&bubble] { bubble.set_visible(false); });
}

void permission_rows::load() {
    initManagerRulesUi();
    club_api::request_getManager_rules(dialog.club.agId);
}

void permission_rows::choose(club_permission permission, int value) {
    if (!granted) return load();  // the answer was lost
    // Nothing is sent for the value already shown, nor for a permission whose last choice is still
    // open.
    if (value == shown_value(permission) || under_way.contains(permission)) return;
    under_way[permission] = value;
    initManagerRulesUi();
    // The result itself is not read. With 0 granted and 1 chosen, the row shows 1 until the entry
    // is erased; then it shows granted, which is 1 if the change was pushed meanwhile and 0 if
    // not.
    const auto ended = [=, this](bool) {
        under_way.erase(permission);
        initManagerRulesUi();
    };
    club_api::request_manager_rule({dialog.club.agId, permission, value}, while_it_lasts(dialog, ended));
}

// Needs granted to be set unless the permission is under way; both callers check that first. A
// permission missing from the rules counts as 0.
int permission_rows::shown_value(club_permission permission) const {
    const manager_rules& rules = under_way.contains(permission) ? under_way : *granted;
    return rules.contains(permission) ? rules.at(permission) : 0;
}

void permission_rows::initManagerRulesUi() {
    for (std::size_t index = 0; index < in_rows.size(); ++index)
        for (int value : {0, 1}) {
            node& option = dialog.get(row(index), option_name(value));
            const bool chosen = granted && value == shown_value(in_rows[index]);
            dialog.get<check_box>(option, "check_box").set_checked(chosen);
            dialog.get(option, "label_type").set_color(chosen ? chosen_words : other_words);
        }
}

}  // namespace lumora
