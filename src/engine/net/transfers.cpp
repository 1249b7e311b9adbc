/*
 * Runs libcurl's multi interface on the shared loop. make() prepares a transfer, run() enters it
 * and has its name looked up, and connect() hands the addresses to libcurl. From then on libcurl
 * says through socket_changed() and timer_changed() what it waits for, and what happens comes back
 * through act(), which moves bytes and then tells progress and ends. Ends that are reported go
 * through finish(); drop() alone is silent.
 */
#include "engine/net/transfers.h"

#include <boost/asio/io_context.hpp>

#include "engine/net/dial.h"
#include "engine/net/look_up.h"
#include "engine/system/guard.h"
#include "engine/system/io.h"

namespace lumora {
namespace {

// Returning less than came makes libcurl fail the transfer. With most_bytes at 100 and 90
// received, 20 more make 110: take() isn't called, and the count stays above the limit, by which
// tell_finished() knows the reason.
std::size_t arrived(char* bytes, std::size_t, std::size_t size, void* to) {
    auto& one = *static_cast<transfer*>(to);
    one.received += size;
    one.last_byte = the_clock().now();
    return !one.too_long() && one.take({bytes, size}) ? size : 0;
}

using curl_address = std::unique_ptr<CURLU, ended_by<curl_url_cleanup>>;

std::string part_of(const curl_address& address, CURLUPart which) {
    char* text = nullptr;
    // With this flag an address without a port gives that of its scheme, such as 443 for https.
    if (curl_url_get(address.get(), which, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) return "";
    return curl_text(text).get();
}

}  // namespace

std::uint64_t transfer::total() const {
    curl_off_t length = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // libcurl says -1 for an unknown length, which becomes 0 here.
    return std::max<curl_off_t>(length, 0);
}

int transfer::status() const {
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

bool transfer::was_sent() const {
    long bytes = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_REQUEST_SIZE, &bytes);
    return bytes > 0;
}

transfers::transfers(std::filesystem::path ca_file) : ca_file(std::move(ca_file)) {
    curl_multi_setopt(multi.get(), CURLMOPT_SOCKETFUNCTION, socket_changed);
    curl_multi_setopt(multi.get(), CURLMOPT_SOCKETDATA, this);
    curl_multi_setopt(multi.get(), CURLMOPT_TIMERFUNCTION, timer_changed);
    curl_multi_setopt(multi.get(), CURLMOPT_TIMERDATA, this);
}

// Handles must leave the multi handle before they are freed. Nobody's `done` is called.
transfers::~transfers() {
    while (!running.empty()) drop(running.begin()->first);
}

// The caller has to set `take` and `done` before run(), as both are called without a check.
std::shared_ptr<transfer> transfers::make(const std::string& url, std::uint64_t most_bytes, double patience) {
    auto made = std::make_shared<transfer>();
    made->easy.reset(curl_easy_init());
    made->most_bytes = most_bytes;
    // curl_easy_setopt is variadic and converts nothing, so numbers have to arrive as long.
    auto set = [easy = made->easy.get()](CURLoption what, auto value) {
        curl_easy_setopt(easy, what, value);
    };
    bool secure = url.starts_with("https:");
    set(CURLOPT_URL, url.c_str());
    const curl_address address(curl_url());
    curl_url_set(address.get(), CURLUPART_URL, url.c_str(), 0);
    made->host = part_of(address, CURLUPART_HOST);
    made->port = part_of(address, CURLUPART_PORT);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_SSLVERSION, long{CURL_SSLVERSION_TLSv1_2});
    if (!ca_file.empty()) {
        set(CURLOPT_CAINFO, ca_file.c_str());
        set(CURLOPT_CAPATH, nullptr);  // or the system's authorities would count too
    }
    set(CURLOPT_PROXY, "");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_CONNECTTIMEOUT_MS, std::lround(patience * 1000));  // half of what is left for each address
    set(CURLOPT_MAXAGE_CONN, 30L);  // a phone changes its network without a word to idle connections
    set(CURLOPT_QUICK_EXIT, 1L);    // or an abort would wait for a name that is still looked up
    set(CURLOPT_WRITEFUNCTION, arrived);
    set(CURLOPT_WRITEDATA, made.get());
    return made;
}

// The name is looked up here: libcurl would forget what it hasn't found when the time is over.
transfers::handle transfers::run(std::shared_ptr<transfer> made) {
    // libcurl keeps the pointer and no copy, so the list must be complete by now and stays with
    // the transfer.
    curl_easy_setopt(made->easy.get(), CURLOPT_HTTPHEADER, made->headers.get());
    running.emplace(++last, made);
    // Numeric hosts need no look-up. An address that couldn't be parsed has no host, and goes to
    // libcurl for its error.
    if (made->host.empty() || made->host.starts_with('[') || is_number(made->host))
        curl_multi_add_handle(multi.get(), made->easy.get());
    else
        the_names().look_up(made->host, [this, which = last, held = std::weak_ptr(made)](auto addresses) {
            // The answer may come after drop(), or when this object is gone. The pointer has then
            // expired, provided nobody else holds the transfer, and connect() isn't reached, where
            // at() would throw.
            if (!held.expired()) connect(which, addresses);
        });
    return last;
}

void transfers::connect(handle which, const std::vector<std::string>& addresses) {
    if (addresses.empty()) return finish(which, {.error = "unknown name"});
    auto& one = *running.at(which);
    std::string line = "+" + one.host + ":" + one.port + ":";
    for (const std::string& address : addresses)
        line += (line.ends_with(':') ? "" : ",") +
                (address.find(':') == address.npos ? address : "[" + address + "]");
    one.addresses.reset(curl_slist_append(nullptr, line.c_str()));
    curl_easy_setopt(one.easy.get(), CURLOPT_RESOLVE, one.addresses.get());
    curl_multi_add_handle(multi.get(), one.easy.get());
}

// While the client stood still, as a phone lets it in the background, nobody could hear an answer: the time
// begins anew.
void transfers::limit(handle which, double seconds) {
    running.at(which)->limit = the_clock().after(seconds, [=, this] {
        if (the_clock().catches_up()) return limit(which, seconds);
        finish(which, {.error = "timed out", .timed_out = true});
    });
}

// The timer isn't moved with each byte; when it ends, the rest is worked out. With a patience of
// 15 and the last byte at 9, the timer of 15 finds 9 seconds left and waits until 24.
void transfers::expect_bytes(handle which, double patience) {
    auto& one = *running.at(which);
    if (the_clock().catches_up()) one.last_byte = the_clock().now();
    double left = one.last_byte + patience - the_clock().now();
    if (left <= 0) return finish(which, {.error = "timed out", .timed_out = true});
    one.limit = the_clock().after(left, [=, this] { expect_bytes(which, patience); });
}

void transfers::drop(handle which) {
    auto found = running.find(which);
    if (found == running.end()) return;
    // Keeps the transfer alive until libcurl has let go of its handle.
    auto ended = std::move(found->second);
    running.erase(found);
    // Left running, it would ask for a number that is gone, and at() would throw.
    the_clock().cancel(ended->limit);
    curl_multi_remove_handle(multi.get(), ended->easy.get());
}

void transfers::finish(handle which, const transfer_end& how) {
    // Held here because drop() takes it out of the map. It is out before `done` runs, so that call
    // may start others or abort this number without effect.
    auto ended = running.at(which);
    drop(which);
    guarded("web answer", [&] { ended->done(how); });
}

void transfers::act(curl_socket_t socket, int events) {
    int left = 0;
    curl_multi_socket_action(multi.get(), socket, events, &left);
    // Notices wait until libcurl has returned: they may abort transfers, and libcurl refuses to
    // remove a handle from within its own callbacks.
    tell_progress();
    tell_finished();
    go_on_connecting();
}

// libcurl leaves an address that doesn't answer, and then sleeps until the time for the next one is over as
// well. That a pause ends wakes it.
void transfers::go_on_connecting() {
    // Taken out first, since libcurl may report sockets again during the loop and so add to the
    // set.
    for (CURL* easy : std::exchange(without_socket, {})) {
        const auto same = [easy](auto& entry) { return entry.second->easy.get() == easy; };
        // The transfer may have ended meanwhile, so the pointer is only compared until it is found
        // among those running.
        if (std::ranges::none_of(running, same)) continue;
        curl_easy_pause(easy, CURLPAUSE_SEND);
        curl_easy_pause(easy, CURLPAUSE_CONT);
    }
}

void transfers::tell_progress() {
    std::vector<std::pair<handle, std::shared_ptr<transfer>>> news;
    // Gathered first, because a notice may start or abort transfers and so change the map. However
    // many pieces came in one act(), each transfer gets one notice.
    for (auto& [which, one] : running)
        if (one->progress && one->told != one->received) news.emplace_back(which, one);
    for (auto& [which, one] : news) {
        if (!running.contains(which)) continue;  // aborted by one before it
        one->told = one->received;
        guarded("download progress", one->progress);
    }
}

void transfers::tell_finished() {
    int left = 0;
    while (auto* message = curl_multi_info_read(multi.get(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        auto same = [&](auto& entry) { return entry.second->easy.get() == message->easy_handle; };
        auto found = std::ranges::find_if(running, same);
        if (found == running.end()) continue;
        // The message belongs to libcurl and is void once its handle is removed, so what is needed
        // is copied before.
        const CURLcode result = message->data.result;
        // Only connecting has a limit of libcurl's own, so nothing has been asked yet.
        if (result == CURLE_OPERATION_TIMEDOUT && the_clock().catches_up()) {
            // Taking the handle out and adding it again starts it from the beginning, with its
            // full time to connect.
            CURL* easy = message->easy_handle;
            curl_multi_remove_handle(multi.get(), easy);
            curl_multi_add_handle(multi.get(), easy);
            continue;
        }
        transfer_end how{.timed_out = result == CURLE_OPERATION_TIMEDOUT,
                         .too_long = found->second->too_long()};
        if (result == CURLE_OK)
            how.status = found->second->status();
        else
            how.error = how.too_long ? "too long" : curl_easy_strerror(result);
        finish(found->first, how);
    }
}

int transfers::socket_changed(CURL* easy, curl_socket_t socket, int what, void* to, void*) {
    auto& self = *static_cast<transfers*>(to);
    // libcurl names all it wants of the socket each time, so the new watches replace the old.
    self.watches.erase(socket);
    if (what == CURL_POLL_REMOVE) {
        // Only noted here, as libcurl is still in the middle of its own call; act() sees to it
        // afterwards.
        self.without_socket.insert(easy);
        return 0;
    }
    auto watch = [&](io_loop::ready how, int event) {
        auto call = [&self, socket, event] { self.act(socket, event); };
        self.watches[socket].push_back(io().watch(socket, call, how));
    };
    // CURL_POLL_INOUT is 3, both bits, and so gives two watches.
    if (what & CURL_POLL_IN) watch(io_loop::ready::to_read, CURL_CSELECT_IN);
    if (what & CURL_POLL_OUT) watch(io_loop::ready::to_write, CURL_CSELECT_OUT);
    return 0;
}

int transfers::timer_changed(CURLM*, long milliseconds, void* to) {
    auto& self = *static_cast<transfers*>(to);
    self.timer.reset();
    self.soon.reset();
    // A negative time means that libcurl wants no timer at all.
    if (milliseconds < 0) return 0;
    if (milliseconds <= 2) self.soon = io().busy();
    // Even 0 milliseconds go through the timer, because libcurl must not be entered again from
    // this callback.
    self.timer =
        std::make_shared<boost::asio::steady_timer>(io().context(), std::chrono::milliseconds(milliseconds));
    self.timer->async_wait([&self, timer = std::weak_ptr(self.timer)](auto) {
        // A wait that was already over when its timer was replaced still calls. Its expired
        // pointer keeps it from acting, and from touching an object that is gone.
        if (timer.expired()) return;
        self.soon.reset();
        self.act(CURL_SOCKET_TIMEOUT, 0);
    });
    return 0;
}

}  // namespace lumora
