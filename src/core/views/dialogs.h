// The ways into dialogs that later modules bring and that many screens open: web pages, the shop, the proof
// of a real name. Each knows when there is nothing to open.
#pragma once

namespace lumora {

class node;

enum class mall_tab { room_cards = 1, coins = 2, exchange = 3 };

// One shop at a time: the one that is open turns to that tab.
void show_mall_view(node& root, mall_tab tab);

// Takes the dialogs that stand on a screen away.
void close_dialogs_on(node& root);

namespace gt {

void openUrlWebView(const std::string& url, node& root, const std::string& title);

// Whether the player has proved his real name, and the way to do it. From the hall itself, a proof that
// exists is not worth a word.
bool isRenZheng();
void openRenZhengView(node& root, bool from_hall = false);

}  // namespace gt
}  // namespace lumora
