// A phone or a server may answer when the one who asked has ended. Held by whoever asks; calls that hang on
// it do nothing after its end.
#pragma once

namespace lumora {

class lifeline {
public:
    template <class Call>
    auto hold(Call call) const {
        return [held = std::weak_ptr<void>(end), call = std::move(call)](auto&&... what) {
            using result = std::invoke_result_t<const Call&, decltype(what)...>;
            return held.expired() ? result() : call(std::forward<decltype(what)>(what)...);
        };
    }

private:
    std::shared_ptr<void> end = std::make_shared<char>();
};

}  // namespace lumora
