// What the stores of vivo, Huawei and Tencent ("yyb") do for their own builds: logging players in, selling to
// them, vouching for their real names. Part of `ChannelMgr`, whose callers ask for the channel first.
#pragma once

#include "host/device/lifeline.h"
#include "host/device/phone.h"
#include "host/stores/purchases.h"

namespace lumora {

// What a store has told about the player who is logged in.
struct store_account {
    // vivo's payments by order number: its own number for them, or empty while the player is still paying.
    std::map<std::string, std::string> vvPayOrderList;
    int realAge = 0;                 // 0: not verified; 18: an adult, where the store gives no age
    bool noSupportRealName = false;  // vivo can't tell; the app's own form does, until the app ends
};

struct shop_goods {
    std::string id;
    std::string name;
    double price = 0;  // yuan

    // To the nearest fen (100 to the yuan) or jiao (10).
    std::string price_in(int parts_of_a_yuan) const;
};

class channel_bridge {
public:
    explicit channel_bridge(store_account& account) : account(account) {}
    channel_bridge(const channel_bridge&) = delete;

    // ---- vivo

    bool vivoHasLoginSuc = false;  // the shop sells to nobody before that
    std::string budanTranNo;       // the last payment without delivery that vivo has named

    void vivo_login();  // ends in bridge_notify_wx_response
    void vivo_out();
    void vivo_exit();                                           // the store's own question whether to leave
    void create_vivo_pay(int method, const shop_goods& goods);  // 1 WeChat, 2 Alipay
    void vivo_get_fillname();                                   // refreshes the real-name age
    void vivo_open_fillname(bool hasTips, std::function<void()> noSupportBack);
    void vivo_budan(bool isAuto);  // looks for such payments; quietly when nobody has asked
    void vivo_budanBack(const std::string& transaction, bool isBudan);  // has been delivered

    // ---- Huawei

    void huawei_login();  // ends in bridge_notify_huawei_response
    void huawei_agree();
    void huawei_pay(const std::string& product, const std::string& goods);
    void huawei_pay_check();  // settles what the store still holds

    // ---- Tencent's app store

    void yyb_login(int kind);  // 1 WeChat, 2 QQ
    void yyb_auto_login();
    void yyb_agree();
    void yyb_out();
    void create_yyb_pay(const shop_goods& goods);

private:
    std::optional<int> call(const char* method, std::vector<phone_argument> arguments = {},
                            phone_call::gives result = phone_call::gives::nothing);
    phone_argument heard(std::function<void(const std::string& answer)> answered) const;

    void vivo_pay(int method, const std::string& callback_url, const std::string& order,
                  const shop_goods& goods);
    void vivo_fillname_answered(int code, const std::function<void()>& noSupportBack);
    void vivo_budan_answered(const std::string& answer);

    void huawei_pay_client(const std::string& product, const std::string& order, const std::string& goods);
    void huawei_pay_http(const purchase_claim& claim);
    void huawei_checked(const purchase_claim& claim, const nlohmann::json& answer, std::optional<int> code);
    void huawei_confirm(const purchase_claim& claim);

    void yyb_login_back(const std::string& answer, bool automatic);
    void yyb_set_return_login();
    void yyb_buy(const std::string& order, const shop_goods& goods);

    store_account& account;
    bool budan_tips = false;
    purchases huawei_orders{huawei_purchase_keys};
    lifeline life;
};

}  // namespace lumora
