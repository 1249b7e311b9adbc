// What a screen shows is the newest word that it has had, in whatever order the words come in. An answer's
// word is as old as its question: what a push, or the answer to a later question, has told since then still
// holds.
#pragma once

namespace lumora {

// Counts questions and words as they go out and come in.
std::int64_t next_moment();

// Since when the word that is being heard is known to hold: an answer's since its question went out, any
// other's from now on.
std::int64_t holds_since();

// While it lives, the answer to a question of that moment is being heard.
class answer_heard {
public:
    explicit answer_heard(std::int64_t asked);
    ~answer_heard();
    answer_heard(const answer_heard&) = delete;
    answer_heard& operator=(const answer_heard&) = delete;

private:
    std::int64_t before;
};

// For what is told whole each time: a text, a count, a list. Whoever hears of it asks this first, be it by a
// push or by an answer:
//     if (newest_notice.note()) set_text("label_notice", notice);
class newest_word {
public:
    // The word that is being heard is what stands from now on; false, and it isn't, if a newer one stands.
    bool note();

    // What stands is changed in part by the word that is being heard: no answer to an earlier question knows
    // of it.
    void refuse_earlier() { note(); }

private:
    std::int64_t newest = 0;
};

// For a list that pushes change in part: they are kept for the answers that can't know them yet.
//     on a push:    pushes.hear(one), apply(list, one);
//     on an answer: list = answer, pushes.unknown_to_answer([&](auto& one) { apply(list, one); });
template <class Word>
class later_words {
public:
    void hear(Word word) {
        constexpr std::size_t while_an_answer_comes = 200;
        if (kept.size() == while_an_answer_comes) kept.erase(kept.begin());
        kept.emplace_back(holds_since(), std::move(word));
    }

    template <class Use>
    void unknown_to_answer(Use use) const {
        for (const auto& [since, word] : kept)
            if (since > holds_since()) use(word);
    }

private:
    std::vector<std::pair<std::int64_t, Word>> kept;
};

}  // namespace lumora
