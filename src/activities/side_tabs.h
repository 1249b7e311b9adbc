// A dialog's column of tabs whose number is not known to its layout: copies of a hidden one, in a list.
#pragma once

namespace lumora {

class list_view;
class node;

// It is tagged with its index, and named "tab_" and that.
node& add_side_tab(list_view& list, const node& model, int index, const std::string& title,
                   std::function<void()> pressed);
void mark_side_tabs(list_view& list, int chosen_index);

}  // namespace lumora
