// Runs libcurl's transfers on the loop that all sockets share. Owned by the web client, and of no use to
// others.
#pragma once

#include <curl/curl.h>

#include <boost/asio/steady_timer.hpp>

#include "engine/system/clock.h"
#include "engine/system/ended_by.h"

namespace lumora {

using curl_easy = std::unique_ptr<CURL, ended_by<curl_easy_cleanup>>;
using curl_multi = std::unique_ptr<CURLM, ended_by<curl_multi_cleanup>>;
using curl_text = std::unique_ptr<char, ended_by<curl_free>>;
using header_lines = std::unique_ptr<curl_slist, ended_by<curl_slist_free_all>>;

struct transfer_end {
    int status = 0;
    std::string error;
    bool timed_out = false;
    bool too_long = false;
};

// One request or download under way.
struct transfer {
    curl_easy easy;
    std::string host, port;  // as the address has them
    header_lines headers, addresses;
    std::uint64_t most_bytes = 0;
    std::uint64_t received = 0;
    std::uint64_t told = 0;  // of what was received
    long times_asked = 0;
    std::function<bool(std::string_view)> take;
    std::function<void()> progress;
    std::function<void(const transfer_end&)> done;
    double last_byte = the_clock().now();
    frame_clock::handle limit = 0;

    bool too_long() const { return received > most_bytes; }

    std::uint64_t total() const;
    int status() const;  // 0 until the server has said one
    bool was_sent() const;
};

class transfers {
public:
    using handle = std::uint64_t;

    explicit transfers(std::filesystem::path ca_file);
    ~transfers();

    // A transfer that is set up but for what is asked; run() starts it. Every address of the server is tried
    // within its patience.
    std::shared_ptr<transfer> make(const std::string& url, std::uint64_t most_bytes, double patience);
    handle run(std::shared_ptr<transfer> made);

    // The number that run() gives next.
    handle next() const { return last + 1; }

    // Time-outs: for all of it, or for each new byte.
    void limit(handle which, double seconds);
    void expect_bytes(handle which, double patience);

    void drop(handle which);

    const std::filesystem::path ca_file;

private:
    void connect(handle which, const std::vector<std::string>& addresses);
    void finish(handle which, const transfer_end& how);
    void act(curl_socket_t socket, int events);
    void tell_progress();
    void tell_finished();
    void go_on_connecting();

    static int socket_changed(CURL*, curl_socket_t socket, int what, void* to, void*);
    static int timer_changed(CURLM*, long milliseconds, void* to);

    std::map<curl_socket_t, std::vector<std::shared_ptr<void>>> watches;
    std::shared_ptr<boost::asio::steady_timer> timer;
    std::shared_ptr<void> soon;  // held while the timer is about to end
    std::set<CURL*> without_socket;
    std::map<handle, std::shared_ptr<transfer>> running;
    handle last = 0;
    curl_multi multi{curl_multi_init()};  // ends first, and calls the above
};

}  // namespace lumora
