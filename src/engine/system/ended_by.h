// For what a library of C gives and wants back: std::unique_ptr<CURL, ended_by<curl_easy_cleanup>>.
#pragma once

namespace lumora {

template <auto end>
struct ended_by {
    template <class Thing>
    void operator()(Thing* thing) const {
        end(thing);
    }
};

}  // namespace lumora
