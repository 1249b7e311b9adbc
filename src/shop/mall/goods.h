// What the shop sells, as the web API lists it. The latest list is held until the client changes its state,
// so that a shop which opens again has something to show at once.
#pragma once

namespace lumora {

// For money.
struct mall_goods {
    int id = 0;
    std::string name;
    std::string price;  // yuan, as sent
    std::string picture;
    bool is_room_cards = false;  // else coins
    bool has_vip_tip = false;
    bool for_vips = false;
    std::string appleProductId;  // empty: not sold by a store's own purchase

    std::string price_tag() const { return "¥ " + price; }
};

// `ectype`: what an exchange brings.
namespace ectype {
enum : int { sent_out = 1, coins = 2, room_cards = 3 };
}

// For red-packet tickets.
struct ticket_goods {
    int id = 0;
    std::string name;
    std::string price;  // as sent
    double tickets = 0;
    std::string picture;
    int number = 0;  // left today
    int param = 0;   // offered a day
    int ectype = 0;

    int percent_given() const;
};

struct goods_list {
    std::vector<mall_goods> room;
    std::vector<mall_goods> gold;
    std::vector<ticket_goods> ticket;
    std::optional<std::string> onlyEnablePay;  // "1" in it offers WeChat, "2" Alipay; none: both
};

// Servers put the list at the top of the answer, or into its `data`.
std::optional<goods_list> read_goods_list(const nlohmann::json& answer);

const goods_list* table_mall_shopid();  // null while none is held
void hold_goods_list(std::optional<goods_list> list);

}  // namespace lumora
