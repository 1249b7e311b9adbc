// What screens of every room do with their controls: press feedback, the phone's back key, checked real
// names.
#pragma once

#include "engine/controls.h"

namespace lumora::gt {

// How much a button grows while it is held.
enum class press_scale { usual, much, some, none };  // to 1.02, 1.2, 1.08, not at all

// One touch handler for a button that no view has wired: feedback, the click's sound, then the call. The
// scale at the first registration is the one it returns to, also after later ones.
void addWidgetBtnTouchListener(node& button, std::function<void()> on_click,
                               press_scale scale = press_scale::usual);

// The phone's back key while the node is on the scene.
void addKeyBoardBackListener(node& owner, std::function<void()> pressed);

void openUrlWebView(const std::string& url, node& root, const std::string& title);

// Whether the player has proved his real name, and the way to do it. From the hall itself, a proof that
// exists is not worth a word.
bool isRenZheng();
void openRenZhengView(node& root, bool from_hall = false);

void requestUpdateRedPoint();

template <class Item>
void getRandomTable(std::vector<Item>& list);  // shuffles it

}  // namespace lumora::gt

#include "engine/clock.h"

template <class Item>
void lumora::gt::getRandomTable(std::vector<Item>& list) {
    for (int i = 0; i + 1 < int(list.size()); ++i)
        std::swap(list[i], list[random_between(i, int(list.size()) - 1)]);
}
