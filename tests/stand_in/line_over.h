// A line over one kind of stream. Each kind is compiled in a file of its own, since that takes a minute.
#pragma once

#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include "engine/system/clock.h"
#include "stand_in/server_line.h"

namespace lumora {

namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using tls_stream = asio::ssl::stream<tcp::socket>;
using http_question = http::request<http::string_body>;

// The entry for a path: its own, or that of the nearest folder above it.
template <class Routes>
auto route_for(Routes& routes, std::string path) {
    // Tries /pages/agreement, then /pages/, then /. The search starts one before the last
    // character, so that a folder's own closing slash is passed over.
    auto found = routes.find(path);
    while (found == routes.end() && !path.empty()) {
        path.resize(path.find_last_of('/', path.size() - 2) + 1);
        found = routes.find(path);
        // The root cannot get any shorter, so without this the loop would not end when it has no
        // entry.
        if (path == "/") break;
    }
    return found;
}

inline web_question describe(const http_question& message) {
    std::string target(message.target());
    // For "/cc?a=1" the path is "/cc" and the query "a=1"; without a mark the whole target is the
    // path.
    auto mark = target.find('?');
    auto query = mark == target.npos ? "" : target.substr(mark + 1);
    return {std::string(message.method_string()),
            target.substr(0, mark),
            parse_query(query),
            message.body(),
            std::string(message[http::field::user_agent]),
            std::string(message[http::field::range]),
            target};
}

// What a client lacks of a body, where it has asked for the rest.
inline web_reply rest_of(web_reply whole, const std::string& range) {
    // Skips "bytes=" and reads up to the dash, so an end of the range is ignored: "bytes=500-"
    // gives 500.
    const std::size_t size = whole.body.size(), from = range.empty() ? 0 : std::stoul(range.substr(6));
    if (from == 0 || whole.status != 200) return whole;
    // Nothing is left to send, and size - 1 below would not make a range.
    if (from >= size) return {"", 416};
    whole.status = 206;
    // With 2000 bytes and a start of 500 this is "bytes 500-1999/2000", and the body keeps 1500.
    whole.range =
        "bytes " + std::to_string(from) + "-" + std::to_string(size - 1) + "/" + std::to_string(size);
    whole.body.erase(0, from);
    return whole;
}

inline std::string as_text(const web_reply& reply) {
    std::ostringstream text;
    // The length is taken from the body as it stands, so rest_of has to run before.
    text << "HTTP/1.1 " << reply.status << " " << http::obsolete_reason(http::status(reply.status))
         << "\r\nContent-Type: " << reply.type << "\r\nContent-Length: " << reply.body.size() << "\r\n";
    if (!reply.location.empty()) text << "Location: " << reply.location << "\r\n";
    if (!reply.range.empty()) text << "Content-Range: " << reply.range << "\r\n";
    text << "\r\n" << reply.body;
    return text.str();
}

// Real servers cut names by bytes, and write what people type as it is: "友✂" ends in half a letter, and "⇥"
// is a tab.
inline std::string as_typed(std::string text) {
    // The scissors have three bytes in UTF-8, and the first two are sent, which leaves the text
    // invalid on purpose.
    constexpr std::pair<std::string_view, std::string_view> marks[] = {{"✂", "\xe2\x9c"}, {"⇥", "\t"}};
    for (const auto& [mark, sent] : marks)
        for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at))
            text.replace(at, mark.size(), sent);
    return text;
}

template <class Stream>
class line_over final : public server_line, public std::enable_shared_from_this<line_over<Stream>> {
public:
    template <class... Arguments>
    line_over(std::shared_ptr<server_state> of, tcp::socket socket, Arguments&... arguments)
        : server(of), stream(std::move(socket), arguments...) {}

    void begin() override {
        // Under TLS the handshake has to be over before a question can be read.
        if constexpr (std::is_same_v<Stream, tls_stream>)
            wire().async_handshake(wire().server, next([](auto& self) { self.await_question(); }));
        else
            await_question();
    }

    // All four ways of sending share one queue, so a goodbye goes out after what was said before
    // it.
    void send_text(std::string text) override { send({text_frame, as_typed(std::move(text))}); }
    void send_binary(std::string bytes) override { send({binary_frame, std::move(bytes)}); }
    void send_raw(std::string bytes) override { send({raw, std::move(bytes)}); }
    void hang_up() override { send({goodbye, {}}); }

    void drop() override {
        // Keeps the line alive to the end of this function, as forget may give up the last other
        // share.
        auto self = this->shared_from_this();
        // Makes a second drop do nothing, for instance when a pending read fails because of the
        // first.
        if (std::exchange(gone, true)) return;
        error_code ignored;
        beast::get_lowest_layer(stream).close(ignored);
        if (auto to = server.lock()) to->forget(self);
    }

    void freeze() override {
        // Unlike drop, this leaves the socket open: the client sees silence and no end. Steps that
        // are cancelled find the flag in next and go no further.
        frozen = true;
        error_code ignored;
        beast::get_lowest_layer(stream).cancel(ignored);
    }

    void hand_over() override {
        const auto to = server.lock();
        if (!to || gone || frozen) return;
        // At most one timer waits; the loop sets a new one if something is still early.
        the_clock().cancel(next_arrival);
        for (; !on_the_way.empty(); on_the_way.pop_front()) {
            auto& [said_at, what] = on_the_way.front();
            // A piece said at 10.0 with a lateness of 0.5 has 0.3 seconds left at 10.2. Waiting
            // for the first holds up all behind it, so the order is kept.
            if (const double left = said_at + to->lateness - the_clock().now(); left > 0)
                return hand_over_in(left);
            outgoing.push_back(std::move(what));
            // One piece means that no write is running. Otherwise the running one takes up the
            // next when it is done.
            if (outgoing.size() == 1) write();
        }
    }

private:
    enum kind { text_frame, binary_frame, raw, goodbye };
    using piece = std::pair<kind, std::string>;

    // The stream below the web socket, for plain HTTP and for bytes that are not to be framed.
    Stream& wire() { return stream.next_layer(); }

    // The next step of a line that still stands; an error drops it.
    template <class Step>
    auto next(Step step) {
        // The share in the line keeps it alive while the operation is pending. The default size
        // lets one handler serve a handshake, which reports just an error, as well as reads and
        // writes.
        return [self = this->shared_from_this(), step](error_code error, std::size_t = 0) {
            if (self->gone || self->frozen) return;
            if (error)
                self->drop();
            else
                step(*self);
        };
    }

    void await_question() {
        // Cleared, as the line answers several questions one after another.
        question = {};
        auto heard = next([](auto& self) { self.heard(); });
        // heard holds a share in the line, so the bare this stays valid until the read is done.
        http::async_read(wire(), buffer, question, [=, this](error_code error, std::size_t size) {
            if (auto to = server.lock()) to->bytes_seen += size;
            heard(error);
        });
    }

    void heard() {
        auto to = server.lock();
        came_with = describe(question);
        to->asked.push_back(came_with);
        auto fault = route_for(to->faults, came_with.path);
        web_fault how = fault == to->faults.end() ? web_fault{} : fault->second;
        // A fault with a status, or one that withholds, is treated as for any other question, so
        // the upgrade is not accepted.
        if (websocket::is_upgrade(question) && !how.status && !how.withheld) {
            if (how.delay <= 0) return welcome();
            // Held weakly: if the line is gone by then, nothing happens.
            the_clock().after(how.delay, [held = this->weak_from_this()] {
                if (auto self = held.lock()) self->welcome();
            });
            return;
        }
        auto route = route_for(to->answers, came_with.path);
        auto reply =
            route == to->answers.end() ? web_reply{"", how.body ? 200 : 404} : route->second(came_with);
        // A fault set for the path goes first; choose_fault is asked just where there is none, and
        // sees the reply before it is changed.
        if (fault == to->faults.end() && to->choose_fault) how = to->choose_fault(reply);
        if (how.status) reply.status = *how.status;
        if (how.body) reply.body = *how.body;
        // Replies of another type keep their bytes, since the marks are meant for text.
        if (reply.type == web_reply{}.type) reply.body = as_typed(std::move(reply.body));
        // Neither answers nor reads on, so the client is left waiting.
        if (how.withheld) return;
        // Comes after the body may have been replaced, so that the range fits what is really sent.
        if (!how.ignores_ranges) reply = rest_of(std::move(reply), came_with.range);
        if (how.delay <= 0) return answer(as_text(reply), how.cut);
        the_clock().after(how.delay, [text = as_text(reply), how, held = this->weak_from_this()] {
            if (auto self = held.lock()) self->answer(text, how.cut);
        });
    }

    void answer(std::string text, bool cut) {
        // Drops the last quarter: 2000 bytes become 1500. Content-Length was written before, so a
        // client can tell that some are missing.
        if (cut) text.resize(text.size() - text.size() / 4);
        // Kept in the line, because async_write refers to the bytes until it is done.
        reply = std::move(text);
        asio::async_write(wire(), asio::buffer(reply), next([cut](auto& self) {
                              if (cut)
                                  self.drop();
                              else
                                  self.await_question();
                          }));
    }

    void welcome() {
        auto to = server.lock();
        auto route = route_for(to->sockets, came_with.path);
        if (route == to->sockets.end()) return answer(as_text({"", 404}), true);
        is_socket = to->greets == greeting::of_route;
        // From here on it holds what was said since the latest socket was opened.
        to->lately_said.clear();
        // The upgrade has already been read, so it is handed over instead of read again. The route
        // comes before listen and can set its handlers before a frame is read. With a goodbye the
        // line still listens, which lets the closing handshake finish.
        stream.async_accept(question, next([how = to->greets, enter = route->second](auto& self) {
                                if (how == greeting::of_route) enter(self.shared_from_this());
                                if (how == greeting::goodbye) self.hang_up();
                                self.listen();
                            }));
    }

    void listen() {
        auto heard = next([](auto& self) {
            // Copied out and cleared before the handler runs, so the next read starts with an
            // empty buffer.
            auto frame = beast::buffers_to_string(self.buffer.data());
            self.buffer.clear();
            auto& hears = self.stream.got_text() ? self.on_text : self.on_binary;
            if (hears) hears(frame);
            // The handler may have dropped the line.
            if (!self.gone) self.listen();
        });
        stream.async_read(buffer, [=, this](error_code error, std::size_t) {
            // Reports a closing handshake, not a broken connection, and does so before heard drops
            // the line.
            if (error == websocket::error::closed && !gone && !frozen && on_hang_up) on_hang_up();
            heard(error);
        });
    }

    void send(piece what) {
        if (gone || frozen) return;
        if (const auto to = server.lock(); to && (what.first == text_frame || what.first == binary_frame)) {
            constexpr std::size_t remembered = 100;
            // Noted when it is said, not when it arrives, so a late frame is here already. Raw
            // bytes and goodbyes are not noted.
            to->lately_said.push_back({what.first == text_frame, what.second});
            if (to->lately_said.size() > remembered) to->lately_said.pop_front();
        }
        on_the_way.emplace_back(the_clock().now(), std::move(what));
        hand_over();
    }

    void hand_over_in(double seconds) {
        next_arrival = the_clock().after(seconds, [held = this->weak_from_this()] {
            if (auto self = held.lock()) self->hand_over();
        });
    }

    void write() {
        // The piece stays at the front until it is written, as the operation refers to its bytes;
        // adding to the back of a deque does not move it.
        auto& [what, bytes] = outgoing.front();
        auto written = next([](auto& self) {
            self.outgoing.pop_front();
            if (!self.outgoing.empty()) self.write();
        });
        if (what == raw) return asio::async_write(wire(), asio::buffer(bytes), written);
        // The drop follows the closing, so pieces behind a goodbye are not sent.
        if (what == goodbye)
            return stream.async_close(websocket::close_code::normal, next([](auto& self) { self.drop(); }));
        stream.text(what == text_frame);
        stream.async_write(asio::buffer(bytes), written);
    }

    // Weak, so that a line does not keep its server's state alive.
    std::weak_ptr<server_state> server;
    websocket::stream<Stream> stream;
    // Shared by questions and frames; bytes read beyond one question stay for the next.
    beast::flat_buffer buffer;
    http_question question;
    std::string reply;
    std::deque<std::pair<double, piece>> on_the_way;  // with the time when it was said
    frame_clock::handle next_arrival = 0;
    std::deque<piece> outgoing;
    bool gone = false;
    bool frozen = false;
};

}  // namespace lumora
