/*
 * Gathers the tables of steps into one vocabulary and reads the words that steps are given.
 * find_step and all_usages walk the same list of tables, so a step that can be found is also
 * listed in the help.
 */
#include "visit/steps.h"

#include <nlohmann/json.hpp>

#include "visit/evening/evening_steps.h"

namespace lumora {

namespace {

// A new table must be added here to be found. Where two tables share a word, the earlier one wins.
const std::vector<const std::vector<visit_step>*>& tables() {
    static const std::vector<const std::vector<visit_step>*> all = {
        &screen_steps(), &phone_steps(),   &server_steps(), &table_steps(),   &bot_steps(),
        &hand_steps(),   &shop_steps(),    &club_steps(),   &lobby_steps(),   &wander_steps(),
        &update_steps(), &dormant_steps(), &layout_steps(), &mahjong_steps(), &evening_steps()};
    return all;
}

}  // namespace

double number(const script_word& word) {
    std::size_t read = 0;
    double value = 0;
    try {
        value = std::stod(word.text, &read);
    } catch (const std::exception&) {
    }
    // Refuses "12x", where 2 of 3 characters were read. The test for 0 catches a blank word, whose
    // size is 0 as well, and whatever stod threw on.
    if (read == 0 || read != word.text.size()) throw step_failed("\"" + word.text + "\" is not a number");
    return value;
}

// Quotes in the script make no difference: "500" and 500 both give a number, while '"500"' gives a
// string.
nlohmann::json value_of(const script_word& word) {
    const auto value = nlohmann::json::parse(word.text, nullptr, false);
    return value.is_discarded() ? nlohmann::json(word.text) : value;
}

const visit_step* find_step(std::string_view word) {
    for (auto* table : tables())
        for (auto& step : *table)
            if (step.word == word) return &step;
    return nullptr;
}

std::string all_usages() {
    std::string all;
    for (auto* table : tables())
        for (auto& step : *table) {
            std::string word(step.word);
            // Pads "hall" with six blanks; the max keeps longer words from being cut.
            word.resize(std::max<std::size_t>(word.size(), 10), ' ');
            all += "  " + word + std::string(step.usage) + "\n";
        }
    return all;
}

}  // namespace lumora
