// What the shop sells for money, and the books that every grant goes through.
#include "core/app/kinds.h"
#include "session/web/awards.h"
#include "stand_in/shop/shop.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int discount_offer = 138;  // in no list

// The lists keep this order. Within a type, no two prices may share their whole yuan, because
// product() is built from them and find_goods() takes the first match.
const std::vector<stand_in_goods> all_goods = {
    {1, good_type::fk, 3, 3, 1},
    {2, good_type::fk, 12, 12, 2},
    {3, good_type::fk, 32, 30, 3},
    {4, good_type::fk, 75, 68, 4},
    {5, good_type::fk, 150, 128, 5},
    {6, good_type::fk, 400, 298, 5, true},
    {11, good_type::jb, 5000, 0.5, 1},
    {12, good_type::jb, 60000, 6, 2},
    {13, good_type::jb, 130000, 12, 3},
    {14, good_type::jb, 330000, 30, 4},
    {15, good_type::jb, 780000, 68, 5},
    {16, good_type::jb, 1500000, 128, 6},
    {17, good_type::jb, 2400000, 198, 7},
    {18, good_type::jb, 4500000, 328, 8, true},
    {19, good_type::jb, 9000000, 648, 9, true},
    {discount_offer, good_type::fk, 20, 9.9},
};

// The picture's name, such as "cards-3", has to fit what serve_pictures() can take apart: a kind,
// a dash and a grade. Goods for VIPs differ by `discountType` 3 and `userGroupType` 1.
json told(stand_in_hall& hall, const stand_in_goods& goods, bool with_product) {
    const bool cards = goods.type == good_type::fk;
    const std::string picture = (cards ? "cards-" : "coins-") + std::to_string(goods.grade);
    return {{"id", goods.id},
            {"name", goods.name()},
            {"price", goods.price},
            {"picture", hall.web.url("/pictures/goods/" + picture + ".png")},
            {"type", cards ? 2 : 1},
            {"discountType", goods.for_vips ? 3 : 0},
            {"userGroupType", int(goods.for_vips)},
            {"appleProductId", with_product ? goods.product() : ""}};
}

json goods_list(stand_in_hall& hall, const web_question& asked) {
    constexpr int app_store = 2, huawei = 6;
    // Either sign is enough. Other clients get an empty product id, but the same goods and prices.
    const bool with_products =
        number_asked(asked, "mobileType") == app_store || number_asked(asked, "channelId") == huawei;
    // Asking for the shop also fills up the exchange stock when the day has changed, since
    // exchange_goods() does that on its way.
    json result = {{"ticket", exchange_goods(hall)}};
    // The discount offer is left out here only; find_goods() still knows it, so it can be ordered
    // by its id. "room" and "gold" become arrays with their first push.
    for (auto& goods : all_goods)
        if (goods.id != discount_offer)
            result[goods.type == good_type::fk ? "room" : "gold"].push_back(told(hall, goods, with_products));
    return agreed({{"result", result}, {"onlyEnablePay", "12"}});
}

json search_player(stand_in_hall& hall, const web_question& asked) {
    const auto found = hall.players.find(number_asked(asked, "userId"));
    if (found == hall.players.end()) return refused("找不到该玩家");
    return agreed({{"userId", found->first}, {"nickname", found->second.nickname}});
}

}  // namespace

// Whole ten thousands are told in 万: 60000 becomes "6万金币", while 5000 stays "5000金币".
std::string stand_in_goods::name() const {
    if (type == good_type::fk) return std::to_string(amount) + "张房卡";
    return amount % 10000 ? std::to_string(amount) + "金币" : std::to_string(amount / 10000) + "万金币";
}

// The price loses its fraction: 0.5 yuan gives "coins0", and 9.9 yuan gives "cards9".
std::string stand_in_goods::product() const {
    return (type == good_type::fk ? "cards" : "coins") + std::to_string(int(price));
}

// Ids are bare digits and products start with letters, so "12" and "coins12" can't be mistaken for
// each other. The pointer leads into the constant table and stays good while the program runs.
const stand_in_goods* find_goods(const std::string& id_or_product) {
    for (auto& goods : all_goods)
        if (std::to_string(goods.id) == id_or_product || goods.product() == id_or_product) return &goods;
    return nullptr;
}

// Player 0 stands for the hall's own player; another id must be among the players, or at() throws.
// Award types other than these three change nothing.
void stand_in_hall::grant(std::string_view awards, int player) {
    auto& who = player ? players.at(player) : me();
    for (auto [type, num] : gt::getAwardDataByStr(awards)) {
        if (type == good_type::fk) who.diamond += num;
        if (type == good_type::jb) who.coin += num;
        if (type == good_type::hb) who.ticket += num;
    }
}

void serve_shop(stand_in_hall& hall) {
    serve_json(hall, "/api/getMallList", goods_list);
    serve_json(hall, "/api/getMallListByChannelId", goods_list);
    serve_json(hall, "/user/searchUser", search_player);
    serve_orders(hall);
    serve_exchange(hall);
    serve_pictures(hall);
}

}  // namespace lumora
