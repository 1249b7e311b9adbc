// What the client asks by itself, without a press: it locks no screen and tells no failure. One lasts from
// the first of its questions to the last answer, and whatever follows from an answer belongs to it too.
#pragma once

namespace lumora {

class errand {
public:
    // Told once, when no question of it is under way any more.
    using end = std::function<void(bool is_answered)>;
    explicit errand(end ended = {}) : ended(std::move(ended)) {}
    ~errand() {
        if (ended) ended(is_answered);
    }

    void goes_unheard() { is_answered = false; }  // a question got no answer, not even a refusal

private:
    end ended;
    bool is_answered = true;
};

// Of the moment; null while the player's own doing is followed.
inline std::shared_ptr<errand> the_errand;

// Makes it that of the moment, for as long as this lives.
class on_errand {
public:
    explicit on_errand(std::shared_ptr<errand> one) : before(std::exchange(the_errand, std::move(one))) {}
    ~on_errand() { the_errand = std::move(before); }
    on_errand(const on_errand&) = delete;
    on_errand& operator=(const on_errand&) = delete;

private:
    std::shared_ptr<errand> before;
};

}  // namespace lumora
