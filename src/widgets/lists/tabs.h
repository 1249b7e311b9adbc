// The tabs of dialogs: buttons made of theme/tab, each laid out by itself or copied from a hidden one. What a
// press does is the dialog's own.
#pragma once

namespace lumora {

class node;

void name_tab(node& tab, const std::string& title);

// The chosen one is filled and takes no touches.
void mark_tab(node& tab, bool chosen);

}  // namespace lumora
