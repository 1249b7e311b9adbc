/*
 * Points the screen's typing at one edit box: callbacks holding its bare pointer pass on text,
 * unfinished input and keys, so none may run once it is gone.
 */
#include "engine/controls.h"
#include "engine/screen.h"

namespace lumora {

void screen::set_focus(edit_box* field) {
    if (!field) return hear_typing(nullptr, {});
    hear_typing(field, {.by = field,
                        .text = [field](std::string_view text) { field->insert(text); },
                        .unfinished = [field](std::string_view text) { field->compose(text); },
                        .key = [field](std::string_view name) { field->key(name); },
                        .leave = [field] { field->leave(); }});
}

}  // namespace lumora
