// A phone that a test plays. It knows what the host application of the client's platform offers, keeps what
// it is asked, and answers when the test says so. In force from its making to its end.
#pragma once

#include "core/app/profile.h"
#include "host/device/phone.h"

namespace lumora {

class scripted_phone final : public phone {
public:
    // Throws on a call that a real host would not find, or would take for another.
    std::optional<int> call(const phone_call& what) override;
    void vibrate(int seconds) override { vibrations.push_back(seconds); }
    void report_crash(const std::string& error, const std::string&) override {
        crash_reports.push_back(error);
    }

    void show_web_page(const std::string& url, rect place) override { page = {url, place}; }
    void close_web_page() override { page = {}; }

    // ---- what it does

    std::map<std::string, int> gives;  // numbers that methods give at once; 0 where nothing is said
    std::set<std::string> missing;     // methods that this build of the host lacks

    // Answers the latest call of that name, as often as it is told to; throws when nobody waits for it.
    void answer(const std::string& method, const nlohmann::json& what) const;

    // ---- what it was asked

    int asked(const std::string& method) const;
    std::vector<int> vibrations;  // seconds
    std::vector<std::string> crash_reports;
    struct web_page {
        std::string url;  // empty: none
        rect place;
    } page;  // over the client's picture

    // An argument of the latest call, by its place; an empty one when there is none of that type.
    template <class Value = std::string>
    Value argument(const std::string& method, std::size_t place) const {
        const phone_call* call = latest(method);
        if (!call || place >= call->arguments.size()) return {};
        const Value* value = std::get_if<Value>(&call->arguments[place].value);
        return value ? *value : Value{};
    }

private:
    const phone_call* latest(const std::string& method) const;

    std::vector<phone_call> calls;
};

}  // namespace lumora
