// The strip over the own hand, which two hints share: that the diamond 3 must lead, and, a few times on a
// device, that a double tap lowers the hand. The first holds against the second. Owned by the hand's help.
#pragma once

#include "table/table_screen.h"

namespace lumora::cdd {

class hint_strip {
public:
    explicit hint_strip(table_screen& table) : table(table) {}

    void showFangkuai3Tips(bool show);
    void checkClickTips();

private:
    void show(const std::string& text);

    table_screen& table;
    bool isfangkuai3Tips = false;
    bool hasShowClick = false;
};

}  // namespace lumora::cdd
