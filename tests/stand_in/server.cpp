/*
 * Accepts connections on loopback and hands each to a line, plain or TLS, that is kept in the
 * shared server_state. The public class mostly sets or reads that state: routes, faults, lateness
 * and the record of questions. Accepting is a chain in which each connection asks for the next, so
 * the switches work by breaking that chain and starting it again. All of it runs on the loop of
 * io(), and nothing gets in unless that loop is turned.
 */
#include "stand_in/server.h"

#include "engine/system/io.h"
#include "stand_in/server_line.h"

namespace lumora {

// Takes over a socket that listens already, or binds to where. Afterwards where holds the endpoint
// really in use, so that refuse(false) opens the same port again and addresses given out earlier
// stay right.
void server_state::open(std::optional<int> listener) {
    if (listener)
        door.emplace(io().context(), tcp::v4(), *listener);
    else
        door.emplace(io().context(), where);
    where = door->local_endpoint();
    let_in();
}

// Waits for one connection and then calls itself for the next. The weak pointer keeps a pending
// accept from holding the state alive. An error, such as the one from cancel() or a closed door,
// ends the chain until let_in() is called again.
void server_state::let_in() {
    door->async_accept([held = weak_from_this()](error_code error, tcp::socket socket) {
        auto self = held.lock();
        if (error || !self) return;
        socket.set_option(tcp::no_delay(true));
        const auto line = (self->tls ? tls_line : plain_line)(self, std::move(socket));
        self->lines.insert(line);
        line->begin();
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
    // Comes last, so that the TLS settings are complete before anyone is let in. The state must
    // already belong to a shared pointer, because let_in() uses weak_from_this().
    self->open(listener);
}

// Lines are handed shared pointers to the state, so letting go of self alone need not end them.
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
    // The text is made once, here; later changes to the caller's JSON don't reach the route.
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

// To refuse, the door is closed and a second socket is bound to the same port without listening:
// the system turns connections away, yet the port stays taken. On the way back the door opens
// before that socket goes. Lines that already stand are left alone.
void stand_in_server::refuse(bool connects) {
    self->door.reset();
    if (!connects) self->open();
    self->shut_door.reset();
    if (!connects) return;
    self->shut_door.emplace(io().context(), self->where.protocol());
    self->shut_door->set_option(tcp::acceptor::reuse_address(true));
    self->shut_door->bind(self->where);
}

void stand_in_server::be_silent(bool silent) {
    if (silent)
        for (auto& each : self->lines) each->freeze();
    if (!self->door) return;  // nobody gets in anyway
    // The pending accept is cancelled in both cases. Going silent, that ends the chain; coming
    // back, it keeps a second chain from running beside the first.
    error_code ignored;
    self->door->cancel(ignored);
    if (!silent) self->let_in();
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

// Of a name given twice the last value counts, and a part without an equals sign gets an empty
// value.
std::map<std::string, std::string> parse_query(std::string_view text) {
    auto decode = [](std::string_view coded) {
        std::string plain;
        // A plus becomes a space and %20 the character 32. A percent sign with fewer than two
        // characters after it stays as it is; one followed by no hex digit makes stoi() throw.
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
        // Takes the part and its & away, but no more than is left: "a=1&b=2" loses four
        // characters, then the last three.
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        auto equals = std::min(part.find('='), part.size());
        parts[decode(part.substr(0, equals))] = decode(part.substr(std::min(equals + 1, part.size())));
    }
    return parts;
}

}  // namespace lumora
