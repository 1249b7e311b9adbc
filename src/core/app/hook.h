// A function that a later module fills in at boot, for an earlier one to call. While nobody has, calling it
// does nothing and gives an empty answer, so that a module can be tested without those that stand on it.
#pragma once

namespace lumora {

template <class Signature>
class hook;

template <class Result, class... Arguments>
class hook<Result(Arguments...)> {
public:
    hook& operator=(std::function<Result(Arguments...)> call) {
        filled = std::move(call);
        return *this;
    }

    explicit operator bool() const { return static_cast<bool>(filled); }

    Result operator()(Arguments... arguments) const {
        if (filled) return filled(std::forward<Arguments>(arguments)...);
        if constexpr (!std::is_void_v<Result>) return Result{};
    }

private:
    std::function<Result(Arguments...)> filled;
};

}  // namespace lumora
