// How the web API of the stand-in hall words its answers.
#pragma once

#include "core/wire/parse_number.h"
#include "stand_in/hall.h"

namespace lumora {

inline nlohmann::json agreed(nlohmann::json data = nlohmann::json::object()) {
    return {{"code", 200}, {"data", std::move(data)}};
}
inline nlohmann::json refused(const std::string& why) { return {{"code", 500}, {"msg", why}}; }

using json_route = std::function<nlohmann::json(stand_in_hall& hall, const web_question& asked)>;
inline void serve_json(stand_in_hall& hall, const std::string& path, json_route how) {
    hall.web.answer(path,
                    [&hall, how](const web_question& asked) { return web_reply{how(hall, asked).dump()}; });
}

// Of the query, or else of the form; empty and 0 for what is not there.
inline std::string text_asked(const web_question& asked, const std::string& field) {
    const auto found = asked.query.find(field);
    return found != asked.query.end() ? found->second : parse_query(asked.body)[field];
}
inline int number_asked(const web_question& asked, const std::string& field) {
    return parse_number<int>(text_asked(asked, field)).value_or(0);
}

// What `page`, from 1, and `limit` ask for.
inline nlohmann::json page_asked(const web_question& asked, const nlohmann::json& all) {
    const int limit = number_asked(asked, "limit"), first = (number_asked(asked, "page") - 1) * limit;
    auto page = nlohmann::json::array();
    for (int at = std::max(first, 0); at < std::min(first + limit, int(all.size())); ++at)
        page.push_back(all[at]);
    return page;
}

}  // namespace lumora
