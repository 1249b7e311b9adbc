/*
 * Turns the server's JSON into mail records and puts them in the player's order.
 */
#include "mail/mail_record.h"

#include "core/views/time_text.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "session/web/awards.h"

namespace lumora {

mail_record read_mail(const nlohmann::json& from) {
    mail_record mail{.id = read_integer(from, "id"),
                     .title = read_text(from, "title"),
                     .content = read_text(from, "content"),
                     .createTime = read_text(from, "createTime"),
                     .state = read_int(from, "state"),
                     .gifts = gt::getAwardDataByStr(read_text(from, "rewards")),
                     .moduleId = read_int(from, "moduleId")};
    // The text is kept unless it parses as a number; when() and the sort both go by which of the
    // two is held.
    if (const auto milliseconds = parse_number<double>(read_text(from, "createTime")))
        mail.createTime = *milliseconds;
    return mail;
}

int mail_record::sort_type() const {
    if (state == mail_state::not_read) return 1;
    return state == mail_state::read && !gifts.empty() ? 2 : 3;
}

std::string mail_record::when() const {
    const double* milliseconds = std::get_if<double>(&createTime);
    if (!milliseconds) return std::get<std::string>(createTime);
    // The clamp keeps the cast in range: 1700000000000 becomes 1700000000 seconds, and a negative
    // time becomes 0.
    return time_text("%Y-%m-%d %H:%M", std::int64_t(std::clamp(*milliseconds / 1000, 0., 1e11)));
}

void sort_mails(std::vector<mail_record>& mails) {
    std::ranges::stable_sort(mails, [](const mail_record& a, const mail_record& b) {
        // A variant compares its alternative first, so within a group times in words come before
        // numeric ones. Equal mails keep the server's order.
        return a.sort_type() != b.sort_type() ? a.sort_type() < b.sort_type() : a.createTime > b.createTime;
    });
}

}  // namespace lumora
