// The shop, the mailbox and the anti-cheat panel over the lobby, before the stand-in hall.
#include "activities/notices/cheat_dlg.h"
#include "stand_in/answers.h"
#include "with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;

struct lobby : measured_client {
    lobby() : measured_client("lobby\nwait 2") {}

    // From just before the late answer to a path is sent until a frame with that node is drawn.
    cost from_answer_to_frame(const std::string& path, const std::string& button, const std::string& shown) {
        run("spoil " + path + " late 1\npress " + button + "\nwait 0.5");
        run_live(0);
        const cost used = cost_of([this] {
            running.step(1);
            who.pass(0.05);  // cached pictures come a frame later
            run_live(0);
        });
        run("patience 0\nsee " + shown + "\npatience 10");
        return used;
    }
};

void shop_of_forty_goods(benchmark::State& state) {
    measure(state, "from the answer to the drawn cards with their cached pictures", 100, [] {
        lobby client;
        json goods;
        for (int id = 1; id <= 40; ++id)
            goods.push_back({{"id", id},
                             {"name", std::to_string(id) + "张房卡"},
                             {"price", id},
                             {"picture", client.hall().web.url("/pictures/goods/cards-" +
                                                               std::to_string(id % 5 + 1) + ".png")}});
        client.hall().web.answer("/api/getMallList", agreed({{"result", {{"room", goods}}}}));
        // The pictures are in their files, and neither they nor the list in memory.
        client.run("press bt_shangcheng\nsee goods_40/icon_img\nwait 1\nrestart\nlobby\nwait 2");
        return client.from_answer_to_frame("api/getMallList", "bt_shangcheng", "goods_40/icon_img");
    });
}
MEASURED(shop_of_forty_goods, 3);

void mailbox_of_two_hundred(benchmark::State& state) {
    json mails;
    for (int id = 1; id <= 200; ++id)
        mails.push_back({{"id", id},
                         {"title", "第" + std::to_string(id) + "封：感谢你参加茶馆赛"},
                         {"content", "你在上周的茶馆赛中名列前茅，这是你的奖励。"},
                         {"createTime", 1790000000000 - id * 3600000LL},
                         {"state", (id - 1) % 3},
                         {"rewards", "0,2#1,500"}});
    measure(state, "from the answer to the drawn list", 100, [&] {
        lobby client;
        client.hall().web.answer("/api/mail/list", agreed(mails));
        return client.from_answer_to_frame("api/mail/list", "bt_mail", "mail_1");
    });
}
MEASURED(mailbox_of_two_hundred, 3);

void scroll_a_history_of_five_thousand(benchmark::State& state) {
    lobby client;
    const json record = {{"createTime", "2026-09-21 20:00"}, {"goodName", "5000金币"}, {"orderState", 2}};
    client.hall().web.answer("/api/ticket/queryExchangeList", agreed({{"list", json(5000, record)}}));
    client.run("press bt_liquan label_tips_record\nsee '兑换完成'");
    scroll_through(state, *client.who.wait_for("exchange_record_view/auto_bg").children().back(),
                   "5,000 exchanges");
}
MEASURED(scroll_a_history_of_five_thousand, 1);

// The lobby has movements of its own, so the panel gets a scene to itself.
void hidden_cheat_panel(benchmark::State& state) {
    lobby client;
    auto alone = std::make_unique<node>();
    auto& kept = *open<CheatDlg>(*alone);
    the_screen().replace_scene(std::move(alone));
    const auto frames_in_two_seconds = [] {
        run_live(0.5);
        const auto before = the_screen().drawn().frames_drawn;
        run_live(2);
        return the_screen().drawn().frames_drawn - before;
    };
    for (auto _ : state) {
        const auto shown = frames_in_two_seconds();
        kept.setViewVisible(false);
        const auto hidden = frames_in_two_seconds();
        tell(state, "in 2 s: ", shown, " frames while shown, ", at_most(double(hidden), 0, "while hidden"));
    }
}
BENCHMARK(hidden_cheat_panel)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumora
