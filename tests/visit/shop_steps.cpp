// The stand-in's books, the browser in which a player pays, and dialogs that no button opens.
#include "activities/dormant/luck_wheel.h"
#include "activities/dormant/spread_dlg.h"
#include "activities/invitations/invite_dlg.h"
#include "activities/union/aliance_bind.h"
#include "activities/union/aliance_main.h"
#include "club/dormant/club_function_view.h"
#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "engine/browser.h"
#include "engine/net/http.h"
#include "engine/screen.h"
#include "hall/dormant/battle_look_up.h"
#include "hall/dormant/name_and_head.h"
#include "hall/dormant/task_iphone_view.h"
#include "shop/dormant/discount_buy_card.h"
#include "stand_in/activities/activities.h"
#include "stand_in/shop/shop.h"
#include "visit/steps.h"
#include "visit/visit.h"
#include "widgets/dormant/spare_boxes.h"
#include "widgets/dormant/stencil_view.h"
#include "widgets/dormant/user_cards.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

// ---- the books

void own(visitor& who, words said) {
    // Words are taken in pairs: "owns coin 500 vip 3 foo 7" sets coin and vip, and puts 7 into
    // more under "foo". A key that is not listed here is thus stored and not refused, and a last
    // key without a value is passed over.
    auto& me = open_hall(who).me();
    for (std::size_t i = 0; i + 1 < said.size(); i += 2) {
        const std::string& what = said[i].text;
        // Handled before the amounts, because number() would throw on a name.
        if (what == "name") {
            me.nickname = said[i + 1].text;
            continue;
        }
        // Goes through a double, so a fraction is cut off: 2.9 becomes 2.
        const auto amount = std::int64_t(number(said[i + 1]));
        if (what == "coin")
            me.coin = amount;
        else if (what == "diamond")
            me.diamond = amount;
        else if (what == "ticket")
            me.ticket = amount;
        else if (what == "vip")
            me.vip = int(amount);
        else
            me.more[what] = amount;
    }
}

// Waits for the server's books first and then for what the client knows. For another player than
// the client's own, only the books are compared, since the client's getters tell of its own
// player.
void expect_books(visitor& who, words said) {
    auto& hall = open_hall(who);
    const int whose = said.size() > 3 ? int(number(said[3])) : hall.my_id;
    // In the order cards, coins, tickets, as are the two lists below. These are doubles and the
    // books hold whole numbers, but json compares numbers by value, so 5.0 equals 5.
    const json wanted = {number(said[0]), number(said[1]), number(said[2])};
    who.wait_while([&]() -> std::string {
        // Looked up afresh at each check, so that changes made during the wait are seen. An
        // unknown number throws from at().
        const auto& player = hall.players.at(whose);
        const json booked = {player.diamond, player.coin, player.ticket};
        const json known = {get_my_diamond(), get_my_coin(), get_my_ticket()};
        if (booked != wanted) return "the server's books say " + booked.dump();
        return whose == hall.my_id && known != wanted ? "the client has " + known.dump() : "";
    });
}

void expect_times(visitor& who, words said) {
    // The count is compared once and must be exact, so requests still under way get a moment to
    // arrive first.
    who.pass(0.1);
    const auto& hall = open_hall(who);
    // A name may belong to the web API or to the store of documents. Both counts are added, so a
    // script need not say which: 2 from one and 0 from the other make 2.
    const int times =
        hall.web.times_asked("/" + said[0].text) + hall.entry.times_asked("/marble_lagoon/" + said[0].text);
    if (times != int(number(said[1])))
        throw step_failed("it was asked for " + std::to_string(times) + " times");
}

void publish(visitor& who, words said) {
    auto& store = open_hall(who).entry;
    const std::string path = "/marble_lagoon/" + said[0].text;
    const bool missing = said[1].text == "missing";
    // Anything but "missing" takes the fault away. "back" stops there and leaves the answer as it
    // was, while JSON also replaces it, so a document can return with new contents.
    store.spoil(path, missing ? web_fault{.status = 404} : web_fault{});
    if (!missing && said[1].text != "back") store.answer(path, json::parse(said[1].text));
}

// tm_wday counts from Sunday as 0, and 7 % 7 makes the script's Sunday the same 0. The calendar
// goes forward by 0 to 6 days: from Friday, 5, to Monday, 1, it is (1 - 5 + 7) % 7 = 3 days, or
// 259200 seconds. Adding 7 keeps the remainder from going negative.
void set_weekday(visitor&, words said) {
    const int today = the_world().local(std::int64_t(the_world().wall())).tm_wday;
    const int wanted = int(number(said[0])) % 7;
    turn_calendar((wanted - today + 7) % 7 * 24 * 3600);
}

// ---- the browser

struct browser {
    // When set, an address is still noted, but the client is then told that no browser came.
    bool missing = false;
    std::string address;  // the last one that it was handed
    // Its callback holds this object's address, so a browser must stay where it was made. As the
    // last member it is destroyed first, while the fields that it writes to still exist. Addresses
    // opened before the object exists are not heard, which is why the browser step belongs before
    // the one that opens a page.
    subscription hears = events().listen(notify_app_open_address, [this](const std::string& one) {
        address = one;
        // Raised from the clock and not from within this callback, so the event that opened the
        // address is dealt with first.
        if (missing) the_clock().after(0, [] { events().raise(notify_app_no_browser); });
    });
};

// Returns the body whatever the answer's status, so an error page comes back as text too.
std::string fetch(visitor& who, const std::string& address) {
    // The callback holds a share of its own. An answer that comes after the wait was given up
    // still has somewhere to write.
    const auto page = std::make_shared<std::optional<std::string>>();
    web().send({.url = address}, [page](const http_answer& answer) { *page = answer.body; });
    who.until(address + " does not load", [&] { return page->has_value(); });
    return **page;
}

void expect_page(visitor& who, words said) {
    // A reference, so an address that the client opens during the wait is seen. The texts may
    // stand in it in any order.
    const std::string& address = who.companion<browser>().address;
    for (auto& part : said)
        who.wait_while(
            [&] { return address.find(part.text) == address.npos ? "the browser shows " + address : ""; });
}

void follow(visitor& who, words said) {
    const std::string page = fetch(who, who.companion<browser>().address);
    const std::string link = "id=" + said[0].text + " href='";
    if (page.find(link) == page.npos) throw step_failed("the page has no such link: " + page);
    const auto from = page.find(link) + link.size();
    fetch(who, open_hall(who).web.url(page.substr(from, page.find('\'', from) - from)));
}

// ---- dialogs

template <class Dialog>
void open_on(node& root) {
    // Gives open<Dialog> the plain signature that the map below stores. Dialogs that take more
    // arguments have a lambda there, which must capture nothing to fit the same pointer type.
    open<Dialog>(root);
}

void open_dialog(visitor& who, words said) {
    // A new dialog needs a row here to be opened by name. The row for stencil_view also needs a
    // screen on which bt_join_game can be found.
    static const std::map<std::string, void (*)(node&)> dialogs = {
        {"AlianceBind", open_on<AlianceBind>},
        {"AlianceMain", open_on<AlianceMain>},
        {"DisCountBuyCard", open_on<DisCountBuyCard>},
        {"InviteDlg", open_on<InviteDlg>},
        {"LuckWheel", open_on<LuckWheel>},
        {"SpreadDlg", open_on<SpreadDlg>},
        {"battle_look_up", open_on<battle_look_up>},
        {"club_function_view", open_on<club_function_view>},
        {"club_input_view", [](node& root) { open<club_input_view>(root, nullptr); }},
        {"common_user_info_view",
         [](node& root) {
             open<common_user_info_view>(root, 2003, "海边吹风的老船长阿伯和他的朋友们",
                                         "2001:db8:85a3:8d3:1319:8a2e:370:7348");
         }},
        {"user_info_view", [](node& root) { open<user_info_view>(root, 2); }},
        {"msg_box_pay", [](node& root) { open<msg_box_pay>(root, msgbox_type::confirm, 1200); }},
        {"msg_box_realname", open_on<msg_box_realname>},
        {"msg_privacy", [](node& root) { open<msg_privacy>(root, nullptr); }},
        {"hall_changehead_view", open_on<hall_changehead_view>},
        {"hall_userinfo_editname", open_on<hall_userinfo_editname>},
        {"task_iphone_view", open_on<task_iphone_view>},
        {"stencil_view", [](node& root) { open<stencil_view>(root, *root.find("bt_join_game")); }},
        {"mall_view", [](node& root) { show_mall_view(root, mall_tab::coins); }}};
    // Looked up before the wait below, so a misspelt name fails at once.
    const auto found = dialogs.find(said[0].text);
    if (found == dialogs.end()) throw step_failed("no such dialog: " + said[0].text);
    // Outside a game the lobby is meant, and the step waits for it if it is not there yet.
    const char* screen = g_client.CURRENT_SCENE == app_state::game ? "game_view" : "hall_view";
    // The cast throws if the node found under that name is no view.
    found->second(dynamic_cast<view&>(who.wait_for(screen)).root_node());
}

}  // namespace

// Built once and kept, as find_step returns pointers into it.
const std::vector<visit_step>& shop_steps() {
    static const std::vector<visit_step> all = {
        {"owns",
         "KEY VALUE...        what the server has of the player: name, coin, diamond, ticket, vip, ...", 2,
         own, true},
        {"books", "CARDS COINS TICKETS [PLAYER]   waits until server and client both say so", 3,
         expect_books},
        {"times", "PATH NUMBER         the web API, or the store of documents, has been asked so often", 2,
         expect_times},
        {"publish", "DOCUMENT JSON|missing|back   what the configuration store has under that name", 2,
         publish, true},
        {"packet", "                    a red packet is ready, and another after every three coin rounds", 0,
         [](visitor& who, words) { open_hall(who).ledger<stand_in_packets>().open_offer(); }, true},
        {"rank", "NUMBER              the player's in the agents' union", 1,
         [](visitor& who, words said) {
             open_hall(who).ledger<stand_in_union>().my_rank = int(number(said[0]));
         },
         true},
        {"weekday", "1..7                today is that day of the week, from Monday", 1, set_weekday, true},
        {"browser", "[none]              keeps the pages that the client opens from here on; none comes", 0,
         [](visitor& who, words said) { who.companion<browser>().missing = !said.empty(); }, true},
        {"shows", "TEXT...             waits until the browser is at an address with these in it", 1,
         expect_page},
        {"follow", "pay|fail            loads the browser's page, and follows that link of it", 1, follow},
        {"deliver", "                    a store tells the server that the latest order is paid", 0,
         [](visitor& who, words) {
             // Looks up the latest order when the step runs, so an order has to be placed before
             // it.
             open_hall(who).deliver(open_hall(who).ledger<stand_in_orders>().latest);
         }},
        {"copied", "\"TEXT\"              the desktop's clipboard holds it", 1,
         [](visitor& who, words said) {
             who.until("the clipboard holds something else",
                       [&] { return the_screen().clipboard() == said[0].text; });
         }},
        {"dialog", "CLASS               opens one over lobby or table that no button there does", 1,
         open_dialog},
    };
    return all;
}

}  // namespace lumora
