/*
 * Sends web requests and downloads files through libcurl, with the transfers doing the work and
 * the functions hung on each one taking its bytes and its end. send() gathers the body in memory;
 * download() writes to a part file that is moved to its target only after success. A finished
 * download stays in the storing set until its file is in place, so that abort() can still silence
 * it.
 */
#include "engine/net/http.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/net/transfers.h"
#include "engine/system/files.h"
#include "engine/system/io.h"

namespace lumora {
namespace {

http_client* current = nullptr;

bool is_success(int status) { return http_answer{.status = status}.ok(); }

// Written beside its place, and moved there when whole.
class arriving_file {
public:
    // With resume the name is the same at each attempt, "a.png.part", and what is there is
    // appended to. Otherwise the number makes it this download's own, as "a.png.7.part", and it
    // starts empty.
    arriving_file(const http_download& what, std::uint64_t number) : target(what.target), stays(what.resume) {
        part = target.string() + (stays ? "" : "." + std::to_string(number)) + ".part";
        std::error_code ignored;
        std::filesystem::create_directories(target.parent_path(), ignored);
        file = ::open(part.c_str(), O_CREAT | O_WRONLY | O_APPEND | O_CLOEXEC | (stays ? 0 : O_TRUNC), 0600);
        // A file that could not be opened counts as 0 bytes here; finish() reports it.
        already = std::max<off_t>(::lseek(file, 0, SEEK_END), 0);
    }

    ~arriving_file() {
        // After a successful finish() there is no descriptor any more, and the part has become the
        // target.
        if (file < 0) return;
        ::close(file);
        if (!stays) ::unlink(part.c_str());
    }
    arriving_file(const arriving_file&) = delete;

    std::uint64_t before() const { return already; }  // bytes of earlier attempts

    // Whether the server can't go on from there. Then nothing of it is left.
    bool is_useless(int status) const { return already && (status == 200 || status == 416) && discard(); }
    bool discard() const { return ::unlink(part.c_str()) == 0; }

    bool write(std::string_view bytes) {
        refused = !write_all(file, bytes);
        return !refused;
    }
    bool was_refused() const { return refused; }

    bool finish() {
        // Synced before it is renamed, or the target's name could stand for bytes that never
        // reached the disk. The rename replaces an older target in one step.
        bool whole = file >= 0 && ::fsync(file) == 0 && ::rename(part.c_str(), target.c_str()) == 0;
        if (whole) ::close(std::exchange(file, -1));
        return whole;
    }

private:
    std::filesystem::path target;
    std::string part;
    bool stays;
    bool refused = false;
    int file;
    std::uint64_t already;
};

// Each redirect is a request of its own; any other after the first would repeat one.
int about_to_ask(void* for_whom, char*, char*, int, int) {
    auto& one = *static_cast<transfer*>(for_whom);
    long redirects = 0;
    curl_easy_getinfo(one.easy.get(), CURLINFO_REDIRECT_COUNT, &redirects);
    // The first request compares 0 with 0 redirects and passes, and so does the one after a
    // redirect, 1 with 1. A repeat without a redirect compares 1 with 0 and is stopped before it
    // is sent.
    return one.times_asked++ > redirects ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

// On a connection of its own: one that was kept may be closed by the server just now, and libcurl would go on
// to the next.
void ask_once(transfer& one) {
    curl_easy_setopt(one.easy.get(), CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(one.easy.get(), CURLOPT_PREREQFUNCTION, about_to_ask);
    curl_easy_setopt(one.easy.get(), CURLOPT_PREREQDATA, &one);
}

void set_up(transfer& one, const web_request& request) {
    auto* easy = one.easy.get();
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    if (request.once || request.method != "GET") ask_once(one);
    curl_slist* lines = nullptr;
    if (request.method != "GET") {
        // The size must be set before the body: libcurl copies at once, and without a size it
        // would stop at the first zero byte.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, request.body.data());
        // Otherwise libcurl would turn a POST into a GET when it is redirected by 301 or 302.
        curl_easy_setopt(easy, CURLOPT_POSTREDIR, long{CURL_REDIR_POST_301 | CURL_REDIR_POST_302});
        if (request.method != "POST") curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
        // A name without a value takes the header out, so that libcurl doesn't hold back a larger
        // body until the server says to continue.
        lines = curl_slist_append(lines, "Expect:");
    }
    if (!request.header.empty()) lines = curl_slist_append(lines, request.header.c_str());
    // libcurl doesn't copy the list, so the transfer owns it.
    one.headers.reset(lines);
}

}  // namespace

struct http_client::state {
    explicit state(std::filesystem::path ca_file) : transfers(std::move(ca_file)) {}
    // File moves still under way share the set and find their handle gone, so they don't call back
    // into what has ended.
    ~state() { storing->clear(); }

    class transfers transfers;

    // Downloads that have all come and are not in their place yet.
    std::shared_ptr<std::set<handle>> storing = std::make_shared<std::set<handle>>();
};

http_client::http_client(std::filesystem::path ca_file) {
    // Once in a process, however many clients are made; a failure is remembered and thrown again
    // for the next.
    static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw std::runtime_error("libcurl can't start");
    self = std::make_unique<state>(std::move(ca_file));
    current = this;
}

http_client::~http_client() {
    // A client made later may have taken the place already, and then keeps it.
    if (current == this) current = nullptr;
}

http_client& web() { return *current; }

http_client::handle http_client::send(web_request request, std::function<void(const http_answer&)> done) {
    auto started = self->transfers.make(request.url, request.most_bytes, request.timeout);
    set_up(*started, request);
    auto answer = std::make_shared<http_answer>();
    started->take = [answer](std::string_view bytes) {
        answer->body.append(bytes);
        return true;
    };
    // Holds the transfer by a plain pointer, since the function is kept in that transfer; a
    // counted one would close a ring.
    started->done = [answer, one = started.get(), done = std::move(done)](const transfer_end& how) {
        answer->status = how.status;
        answer->error = how.error;
        answer->timed_out = how.timed_out;
        answer->too_long = how.too_long;
        answer->was_sent = one->was_sent();
        // Without a status the caller gets no part of a body either.
        if (!how.status) answer->body.clear();
        done(*answer);
    };
    auto which = self->transfers.run(started);
    if (request.while_bytes_come)
        self->transfers.expect_bytes(which, request.timeout);
    else
        self->transfers.limit(which, request.timeout);
    return which;
}

http_client::handle http_client::download(http_download what,
                                          std::function<void(const download_result&)> done,
                                          std::function<void(const download_progress&)> progress) {
    auto started = self->transfers.make(what.url, what.most_bytes, what.patience);
    // Needed before run(), as the part file may carry it in its name. It is used below as the
    // handle of the transfer that run() starts, so no other may be started in between.
    auto which = self->transfers.next();
    auto file = std::make_shared<arriving_file>(what, which);
    const auto before = file->before();
    if (before) curl_easy_setopt(started->easy.get(), CURLOPT_RESUME_FROM_LARGE, curl_off_t(before));
    // The limit is for the whole file: of 1000 bytes with 300 on disk, 700 may still come. The min
    // keeps it at 0, where a part beyond the limit would make it wrap around.
    started->most_bytes -= std::min(before, started->most_bytes);
    started->take = [=, one = started.get()](std::string_view bytes) {
        // The body of a failed answer, such as a page for 404, is passed over and never reaches
        // the file.
        return !is_success(one->status()) || file->write(bytes);
    };
    if (progress)
        started->progress = [=, one = started.get()] {
            const auto total = one->total();
            // With 300 bytes from before and 200 of 700 received, this tells 500 of 1000. An
            // unknown total stays 0.
            progress({what.identifier, before + one->received, total ? before + total : 0});
        };
    started->done = [=, storing = self->storing, one = started.get()](const transfer_end& how) {
        download_result result{what.identifier, what.target, how.status, how.error,
                               file->is_useless(one->status())};
        result.too_long = how.too_long && is_success(one->status());
        // Or the next attempt would resume from a part that is too long already.
        if (result.too_long) file->discard();
        result.refused = file->was_refused();
        if (how.status && !is_success(how.status)) result.error = "status " + std::to_string(how.status);
        if (!result.error.empty()) return done(result);
        storing->insert(which);
        io().beside([=]() mutable {
            result.refused = !file->finish();
            if (result.refused) result.error = "can't write the file";
            return [=] {
                // Nothing is erased if abort() or the client's end came first, and then nobody is
                // called.
                if (storing->erase(which)) done(result);
            };
        });
    };
    self->transfers.run(started);
    self->transfers.expect_bytes(which, what.patience);
    return which;
}

// A download is either still coming or being stored, so both places are cleared.
void http_client::abort(handle which) {
    self->transfers.drop(which);
    self->storing->erase(which);
}

const std::filesystem::path& http_client::ca_file() const { return self->transfers.ca_file; }

// For libcurl a length of 0 would mean that it is to count.
std::string url_decode(std::string_view text) {
    if (text.empty()) return "";
    int length = 0;
    const curl_text made(curl_easy_unescape(nullptr, text.data(), int(text.size()), &length));
    // By its length, since a decoded %00 is a zero byte in the middle of the text.
    return {made.get(), std::size_t(length)};
}

std::string url_encode(std::string_view text) {
    if (text.empty()) return "";
    // Needs no length: a zero byte has become %00, so the first one ends the text.
    return curl_text(curl_easy_escape(nullptr, text.data(), int(text.size()))).get();
}

}  // namespace lumora
