// The player's mailbox.
#include "engine/system/clock.h"
#include "session/links/commands.h"
#include "stand_in/activities/activities.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/open_books.h"

namespace lumora {

using nlohmann::json;

namespace {

// The numbers go to the client as they are, inside each mail's JSON, and the code compares that
// JSON with these names.
enum mail_state { unread = 0, read = 1, taken = 2 };
constexpr int club_invitation = 101;
constexpr int inviting_club = 56789;

std::string house_rules() {
    std::string text = "亲爱的牌友：\n为了让大家玩得安心，请留意下面几条。\n";
    for (const char* rule :
         {"本游戏只供娱乐，牌桌上的积分在每场结束后清零，不能兑换成任何财物。",
          "不要把账号、验证码告诉别人，客服不会向你索要。",
          "在牌桌上点一下玩家的头像，可以看他的资料，也可以送道具。",
          "网络不好时不必退出，回到游戏后会自动坐回原位。", "遇到作弊或辱骂，可以从大厅的举报入口告诉我们。",
          "房卡只在第一局结束后扣除，开局前解散不扣。", "邮件里的奖励请及时领取。",
          "适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。"})
        text += std::string("\n· ") + rule;
    return text + "\n\n有不明白的地方，随时可以联系客服。\n\n祝你手气好！";
}

// Mails are kept as the very JSON that the list route sends, so a field changed here is a field
// changed in the next answer.
struct mailbox {
    json mails = json::array();
    int last_id = 0;

    // Ids count up from 1 and are not reused after a mail is erased. `rewards` holds pairs of kind
    // and amount, joined by #, and is empty for a mail without gifts.
    void add(const char* title, const std::string& content, mail_state state, const char* rewards = "",
             int moduleId = 1) {
        const int id = ++last_id;
        // The time goes out in milliseconds, which need the 64 bits of the cast. Each id is set
        // 31000 seconds further back, so mail 1 is dated 31000 seconds ago and mail 2 62000.
        mails.push_back({{"id", id},
                         {"title", title},
                         {"content", content},
                         {"createTime", std::int64_t(the_world().wall() - id * 31000) * 1000},
                         {"state", state},
                         {"rewards", rewards},
                         {"moduleId", moduleId}});
    }

    // The order gives the ids: the club invitation becomes mail 2. The one with module 99 is mail
    // 7, and answer_invitation refuses it.
    mailbox() {
        add("见面礼", "欢迎来到灯塔下的牌桌！一点心意，请收下。", unread, "0,10#1,5000#2,100");
        add("亲友圈邀请", "阿海邀请你加入他的亲友圈。", unread, "", club_invitation);
        add("周年庆的三份礼物，感谢一路有你", "一年了，谢谢你常来坐坐。", unread, "1,3000#0,2#2,50");
        add("牌友须知", house_rules(), unread);
        add("维护补偿", "昨晚的维护比预计久了一些，抱歉。", read, "1,2000");
        add("比赛奖励", "你在上周的茶馆赛中名列第八。", read, "0,3");
        add("联盟邀请", "老陈邀请你加入他的联盟。", read, "", 99);
        add("绑定手机", "绑定手机后，换了设备也能找回账号。", read);
        add("签到奖励", "上周你每天都来了。", taken, "1,1000");
        add("红包券到账", "你兑换剩下的红包券已退回。", taken, "2,30");
        add("新玩法上线", "锄大地来了，约上三位好友试试吧。", read);
        add("节日问候", "中秋快乐，记得吃月饼。", read);
    }

    // A missing or unreadable mailId counts as 0, which no mail has, so the result is the end and
    // callers must test for it. Adding or erasing a mail makes the iterator invalid.
    json::iterator find(const web_question& asked) {
        return std::find_if(
            mails.begin(), mails.end(),
            [id = number_asked(asked, "mailId")](const json& mail) { return mail["id"] == id; });
    }
};

json unread_count(stand_in_hall& hall, const web_question&) {
    const auto& mails = hall.ledger<mailbox>().mails;
    return agreed({{"unreadNum", std::count_if(mails.begin(), mails.end(),
                                               [](const json& mail) { return mail["state"] == unread; })}});
}

json mark_read(stand_in_hall& hall, const web_question& asked) {
    auto& box = hall.ledger<mailbox>();
    const auto mail = box.find(asked);
    if (mail == box.mails.end()) return refused("邮件不存在");
    // Only an unread mail changes, or else reading a taken one again would make its gifts
    // claimable once more.
    if ((*mail)["state"] == unread) (*mail)["state"] = read;
    return agreed();
}

// A mail need not be read first: unread goes straight to taken. It is marked before the grant, so
// asking twice pays once.
json pay_gifts(stand_in_hall& hall, const web_question& asked) {
    auto& box = hall.ledger<mailbox>();
    const auto mail = box.find(asked);
    if (mail == box.mails.end()) return refused("邮件不存在");
    if ((*mail)["state"] == taken) return refused("奖励已经领取过了");
    (*mail)["state"] = taken;
    hall.grant((*mail)["rewards"].get<std::string>());
    return agreed();
}

// The mail goes whichever answer is given, so a second answer to it is refused. Only an `agree` of
// exactly 1 admits the player, and only if the club exists.
json answer_invitation(stand_in_hall& hall, const web_question& asked) {
    auto& box = hall.ledger<mailbox>();
    const auto mail = box.find(asked);
    if (mail == box.mails.end() || (*mail)["moduleId"] != club_invitation) return refused("邀请已经失效");
    box.mails.erase(mail);
    if (number_asked(asked, "agree") == 1 && clubs_of(hall).all.contains(inviting_club))
        admit_to_club(hall, inviting_club);
    // Here `agree` stands beside the code and not under `data`, which is why agreed() is not used.
    return {{"code", 200}, {"agree", number_asked(asked, "agree")}};
}

}  // namespace

json& mails_of(stand_in_hall& hall) { return hall.ledger<mailbox>().mails; }

// The title serves as the content too. The mail is stored before the push, so a client that
// fetches its list on hearing of it finds the mail there.
void deliver_mail(stand_in_hall& hall, const char* title, const char* rewards) {
    hall.ledger<mailbox>().add(title, title, unread, rewards);
    hall.push_from_center(CENTER_SERVER_PROTO::MSG_PUSH_NEW_MAIL, json::object());
}

void serve_mail(stand_in_hall& hall) {
    serve_json(hall, "/api/mail/list",
               [](stand_in_hall& hall, const web_question&) { return agreed(hall.ledger<mailbox>().mails); });
    serve_json(hall, "/api/mail/unreadNum", unread_count);
    serve_json(hall, "/api/mail/read", mark_read);
    serve_json(hall, "/api/mail/reward", pay_gifts);
    serve_json(hall, "/vip/inviteOperate", answer_invitation);
}

}  // namespace lumora
