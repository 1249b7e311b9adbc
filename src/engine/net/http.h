// Requests to web servers and downloads into files, without a frame ever waiting for them. Owned by the
// engine, reached by web(). Servers of https addresses must prove who they are before they see a byte of a
// request, and a redirect never leads such a request out of TLS. Where a name stands for several addresses,
// each gets its share of the time.
#pragma once

namespace lumora {

struct web_request {
    std::string url;
    std::string method = "GET";
    std::string header;                 // one more line, such as "User-Agent: Mozilla/5.0"; empty: none
    std::string body = {};              // sent with every method but GET
    double timeout = 10;                // seconds for all of it, or
    bool while_bytes_come = false;      // for each new byte
    std::size_t most_bytes = 16 << 20;  // of the answer; a longer one has failed
    // Never repeated where a connection ends without an answer: the server may have done it all the same.
    // Holds for every method but GET anyway.
    bool once = false;
};

struct http_answer {
    int status = 0;     // 0: there is no whole answer
    std::string body;   // text or bytes, as they came
    std::string error;  // what went wrong, for the log
    bool timed_out = false;
    bool too_long = false;
    bool was_sent = false;  // the server may have heard the request

    bool ok() const { return status >= 200 && status <= 206; }
};

struct http_download {
    std::string url;
    std::filesystem::path target;          // there when all of it has come, and untouched otherwise
    std::string identifier;                // comes back with each call
    double patience = 15;                  // seconds without a new byte
    std::uint64_t most_bytes = 512 << 20;  // of the file
    bool resume = false;  // what has come stays beside the target, and the next attempt goes on from there
};

struct download_result {
    std::string identifier;
    std::filesystem::path target;
    int status = 0;             // as in http_answer
    std::string error;          // empty: the file is complete and in its place
    bool useless_part = false;  // the server can't go on from what was there; the next attempt begins anew
    bool too_long = false;      // and so it does here
    bool refused = false;       // by the disk
};

struct download_progress {
    std::string identifier;
    std::uint64_t received = 0;
    std::uint64_t total = 0;  // 0: the server doesn't say
};

class http_client {
public:
    // Names a request or download under way; 0 is none and is never given.
    using handle = std::uint64_t;

    // Who may vouch for servers: a file of certificates in PEM; empty: the system's authorities.
    explicit http_client(std::filesystem::path ca_file = {});
    ~http_client();
    http_client(const http_client&) = delete;

    // Each ends in exactly one call of `done`, from the frame loop and never inside this call, unless it is
    // aborted.
    handle send(web_request request, std::function<void(const http_answer&)> done);
    handle download(http_download what, std::function<void(const download_result&)> done,
                    std::function<void(const download_progress&)> progress = {});

    // Ends it without a further call, also from inside one; unknown handles are ignored.
    void abort(handle which);

    const std::filesystem::path& ca_file() const;

private:
    struct state;
    std::unique_ptr<state> self;
};

http_client& web();

// For one value in an address or a form: all but letters, digits and -._~ as %XX.
std::string url_encode(std::string_view text);
std::string url_decode(std::string_view text);

}  // namespace lumora
