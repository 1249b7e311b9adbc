#include "stand_in/server.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <deque>

#include "engine/system/clock.h"
#include "engine/system/io.h"

namespace lumora {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using boost::system::error_code;
using tcp = asio::ip::tcp;
using tls_stream = asio::ssl::stream<tcp::socket>;
using http_question = http::request<http::string_body>;

// The entry for a path: its own, or that of the nearest folder above it.
template <class Routes>
auto route_for(Routes& routes, std::string path) {
    auto found = routes.find(path);
    while (found == routes.end() && !path.empty()) {
        path.resize(path.find_last_of('/', path.size() - 2) + 1);
        found = routes.find(path);
        if (path == "/") break;
    }
    return found;
}

web_question describe(const http_question& message) {
    std::string target(message.target());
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
web_reply rest_of(web_reply whole, const std::string& range) {
    const std::size_t size = whole.body.size(), from = range.empty() ? 0 : std::stoul(range.substr(6));
    if (from == 0 || whole.status != 200) return whole;
    if (from >= size) return {"", 416};
    whole.status = 206;
    whole.range =
        "bytes " + std::to_string(from) + "-" + std::to_string(size - 1) + "/" + std::to_string(size);
    whole.body.erase(0, from);
    return whole;
}

std::string as_text(const web_reply& reply) {
    std::ostringstream text;
    text << "HTTP/1.1 " << reply.status << " " << http::obsolete_reason(http::status(reply.status))
         << "\r\nContent-Type: " << reply.type << "\r\nContent-Length: " << reply.body.size() << "\r\n";
    if (!reply.location.empty()) text << "Location: " << reply.location << "\r\n";
    if (!reply.range.empty()) text << "Content-Range: " << reply.range << "\r\n";
    text << "\r\n" << reply.body;
    return text.str();
}

}  // namespace

// One connection: web requests at first, a web socket from the upgrade on.
class server_line : public socket_guest {
public:
    virtual void freeze() = 0;     // stays open, and is deaf and dumb from now on
    virtual void hand_over() = 0;  // what has been on its way for long enough
    bool is_socket = false;
};

struct server_state : std::enable_shared_from_this<server_state> {
    void open(std::optional<int> listener = {});
    void let_in();
    void forget(const std::shared_ptr<server_line>& line) { lines.erase(line); }
    void drop_all() {
        for (auto& each : std::exchange(lines, {})) each->drop();
    }

    std::optional<asio::ssl::context> tls;
    std::optional<tcp::acceptor> door;
    tcp::endpoint where{asio::ip::address_v4::loopback(), 0};  // the same one whenever it opens again
    std::set<std::shared_ptr<server_line>> lines;
    std::map<std::string, std::function<web_reply(const web_question&)>> answers;
    std::map<std::string, std::function<void(const std::shared_ptr<socket_guest>&)>> sockets;
    std::map<std::string, web_fault> faults;
    std::function<web_fault(const web_reply&)> choose_fault;
    std::deque<stand_in_server::said_frame> lately_said;
    std::vector<web_question> asked;
    std::size_t bytes_seen = 0;
    double lateness = 0;  // seconds
    greeting greets = greeting::of_route;
};

namespace {

template <class Stream>
class line_over final : public server_line, public std::enable_shared_from_this<line_over<Stream>> {
public:
    template <class... Arguments>
    line_over(std::shared_ptr<server_state> of, tcp::socket socket, Arguments&... arguments)
        : server(of), stream(std::move(socket), arguments...) {}

    void begin() {
        if constexpr (std::is_same_v<Stream, tls_stream>)
            wire().async_handshake(wire().server, next([](auto& self) { self.await_question(); }));
        else
            await_question();
    }

    void send_text(std::string text) override { send({text_frame, std::move(text)}); }
    void send_binary(std::string bytes) override { send({binary_frame, std::move(bytes)}); }
    void send_raw(std::string bytes) override { send({raw, std::move(bytes)}); }
    void hang_up() override { send({goodbye, {}}); }

    void drop() override {
        auto self = this->shared_from_this();
        if (std::exchange(gone, true)) return;
        error_code ignored;
        beast::get_lowest_layer(stream).close(ignored);
        if (auto to = server.lock()) to->forget(self);
    }

    void freeze() override {
        frozen = true;
        error_code ignored;
        beast::get_lowest_layer(stream).cancel(ignored);
    }

    void hand_over() override {
        const auto to = server.lock();
        if (!to || gone || frozen) return;
        the_clock().cancel(next_arrival);
        for (; !on_the_way.empty(); on_the_way.pop_front()) {
            auto& [said_at, what] = on_the_way.front();
            if (const double left = said_at + to->lateness - the_clock().now(); left > 0)
                return hand_over_in(left);
            outgoing.push_back(std::move(what));
            if (outgoing.size() == 1) write();
        }
    }

private:
    enum kind { text_frame, binary_frame, raw, goodbye };
    using piece = std::pair<kind, std::string>;

    Stream& wire() { return stream.next_layer(); }

    // The next step of a line that still stands; an error drops it.
    template <class Step>
    auto next(Step step) {
        return [self = this->shared_from_this(), step](error_code error, std::size_t = 0) {
            if (self->gone || self->frozen) return;
            if (error)
                self->drop();
            else
                step(*self);
        };
    }

    void await_question() {
        question = {};
        auto heard = next([](auto& self) { self.heard(); });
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
        if (websocket::is_upgrade(question) && !how.status && !how.withheld) return welcome();
        auto route = route_for(to->answers, came_with.path);
        auto reply =
            route == to->answers.end() ? web_reply{"", how.body ? 200 : 404} : route->second(came_with);
        if (fault == to->faults.end() && to->choose_fault) how = to->choose_fault(reply);
        if (how.status) reply.status = *how.status;
        if (how.body) reply.body = *how.body;
        if (how.withheld) return;
        if (!how.ignores_ranges) reply = rest_of(std::move(reply), came_with.range);
        if (how.delay <= 0) return answer(as_text(reply), how.cut);
        the_clock().after(how.delay, [text = as_text(reply), how, held = this->weak_from_this()] {
            if (auto self = held.lock()) self->answer(text, how.cut);
        });
    }

    void answer(std::string text, bool cut) {
        if (cut) text.resize(text.size() - text.size() / 4);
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
        stream.async_accept(question, next([how = to->greets, enter = route->second](auto& self) {
                                if (how == greeting::of_route) enter(self.shared_from_this());
                                if (how == greeting::goodbye) self.hang_up();
                                self.listen();
                            }));
    }

    void listen() {
        auto heard = next([](auto& self) {
            auto frame = beast::buffers_to_string(self.buffer.data());
            self.buffer.clear();
            auto& hears = self.stream.got_text() ? self.on_text : self.on_binary;
            if (hears) hears(frame);
            if (!self.gone) self.listen();
        });
        stream.async_read(buffer, [=, this](error_code error, std::size_t) {
            if (error == websocket::error::closed && !gone && !frozen && on_hang_up) on_hang_up();
            heard(error);
        });
    }

    void send(piece what) {
        if (gone || frozen) return;
        if (const auto to = server.lock(); to && (what.first == text_frame || what.first == binary_frame)) {
            constexpr std::size_t remembered = 100;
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
        auto& [what, bytes] = outgoing.front();
        auto written = next([](auto& self) {
            self.outgoing.pop_front();
            if (!self.outgoing.empty()) self.write();
        });
        if (what == raw) return asio::async_write(wire(), asio::buffer(bytes), written);
        if (what == goodbye)
            return stream.async_close(websocket::close_code::normal, next([](auto& self) { self.drop(); }));
        stream.text(what == text_frame);
        stream.async_write(asio::buffer(bytes), written);
    }

    std::weak_ptr<server_state> server;
    websocket::stream<Stream> stream;
    beast::flat_buffer buffer;
    http_question question;
    std::string reply;
    std::deque<std::pair<double, piece>> on_the_way;  // with the time when it was said
    frame_clock::handle next_arrival = 0;
    std::deque<piece> outgoing;
    bool gone = false;
    bool frozen = false;
};

}  // namespace

void server_state::open(std::optional<int> listener) {
    if (listener)
        door.emplace(io().context(), tcp::v4(), *listener);
    else
        door.emplace(io().context(), where);
    where = door->local_endpoint();
    let_in();
}

void server_state::let_in() {
    door->async_accept([held = weak_from_this()](error_code error, tcp::socket socket) {
        auto self = held.lock();
        if (error || !self) return;
        socket.set_option(tcp::no_delay(true));
        auto admit = [&](auto line) {
            self->lines.insert(line);
            line->begin();
        };
        if (self->tls)
            admit(std::make_shared<line_over<tls_stream>>(self, std::move(socket), *self->tls));
        else
            admit(std::make_shared<line_over<tcp::socket>>(self, std::move(socket)));
        self->let_in();
    });
}

stand_in_server::stand_in_server(std::optional<certificate> identity, std::optional<int> listener)
    : self(std::make_shared<server_state>()) {
    if (identity) {
        auto& tls = self->tls.emplace(asio::ssl::context::tls_server);
        tls.use_certificate_chain(asio::buffer(identity->chain));
        tls.use_private_key(asio::buffer(identity->key), tls.pem);
    }
    self->open(listener);
}

stand_in_server::~stand_in_server() { self->drop_all(); }

std::string stand_in_server::address() const { return "127.0.0.1:" + std::to_string(self->where.port()); }

std::string stand_in_server::url(const std::string& path) const {
    return (self->tls ? "https://" : "http://") + address() + path;
}

std::string stand_in_server::socket_url(const std::string& path) const {
    return (self->tls ? "wss://" : "ws://") + address() + path;
}

void stand_in_server::answer(const std::string& path, std::function<web_reply(const web_question&)> how) {
    self->answers[path] = std::move(how);
}

void stand_in_server::answer(const std::string& path, const nlohmann::json& always) {
    answer(path, [body = always.dump()](const web_question&) { return web_reply{body}; });
}

void stand_in_server::receive(const std::string& path,
                              std::function<void(const std::shared_ptr<socket_guest>&)> how) {
    self->sockets[path] = std::move(how);
}

void stand_in_server::spoil(const std::string& path, web_fault how) { self->faults[path] = std::move(how); }

void stand_in_server::spoil_at_will(std::function<web_fault(const web_reply&)> choose) {
    self->choose_fault = std::move(choose);
}

const std::deque<stand_in_server::said_frame>& stand_in_server::lately_said() const {
    return self->lately_said;
}

void stand_in_server::refuse(bool connects) {
    self->door.reset();
    if (!connects) self->open();
}

void stand_in_server::be_silent(bool silent) {
    if (!silent) return self->let_in();
    for (auto& each : self->lines) each->freeze();
    error_code ignored;
    self->door->cancel(ignored);
}

void stand_in_server::drop_all() { self->drop_all(); }

void stand_in_server::greet(greeting how) { self->greets = how; }

void stand_in_server::be_late(double seconds) {
    self->lateness = seconds;
    for (auto& each : self->lines) each->hand_over();
}

double stand_in_server::lateness() const { return self->lateness; }

const std::vector<web_question>& stand_in_server::asked() const { return self->asked; }

int stand_in_server::times_asked(const std::string& path) const {
    return int(std::ranges::count(self->asked, path, &web_question::path));
}

std::map<std::string, std::string> stand_in_server::form(const std::string& path) const {
    const auto& asked = self->asked;
    const auto found = std::ranges::find(asked.rbegin(), asked.rend(), path, &web_question::path);
    if (found == asked.rend()) return {};
    return found->method == "POST" ? parse_query(found->body) : found->query;
}

std::size_t stand_in_server::bytes_seen() const { return self->bytes_seen; }

std::vector<std::shared_ptr<socket_guest>> stand_in_server::guests() const {
    std::vector<std::shared_ptr<socket_guest>> found;
    for (auto& each : self->lines)
        if (each->is_socket) found.push_back(each);
    return found;
}

std::map<std::string, std::string> parse_query(std::string_view text) {
    auto decode = [](std::string_view coded) {
        std::string plain;
        for (std::size_t at = 0; at < coded.size(); ++at)
            if (coded[at] == '%' && at + 2 < coded.size())
                plain += char(std::stoi(std::string(coded.substr(at + 1, 2)), nullptr, 16)), at += 2;
            else
                plain += coded[at] == '+' ? ' ' : coded[at];
        return plain;
    };
    std::map<std::string, std::string> parts;
    while (!text.empty()) {
        auto part = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        auto equals = std::min(part.find('='), part.size());
        parts[decode(part.substr(0, equals))] = decode(part.substr(std::min(equals + 1, part.size())));
    }
    return parts;
}

}  // namespace lumora
