#include "engine/net/socket_wire.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <charconv>

#include "engine/net/http.h"
#include "engine/net/look_up.h"
#include "engine/system/io.h"
#include "engine/system/log.h"

namespace lumora {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using boost::system::error_code;
using tcp = asio::ip::tcp;
using tls_stream = asio::ssl::stream<tcp::socket>;

struct address {
    bool secure = false;
    std::string host;
    std::uint16_t port = 0;
    std::string target;
};

// Addresses of servers come from servers, so nothing but a plain one will do.
std::optional<address> parse(std::string_view url) {
    constexpr auto in_names = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._:[]";
    address to{.secure = url.starts_with("wss://")};
    if (!to.secure && !url.starts_with("ws://")) return std::nullopt;
    url.remove_prefix(to.secure ? 6 : 5);

    auto place = url.substr(0, url.find('/'));
    auto target = url.substr(place.size());
    to.target = target.empty() ? "/" : target;
    bool printable = std::ranges::all_of(target, [](char c) { return c > ' ' && c < 0x7f; });
    if (!printable || place.find_first_not_of(in_names) != place.npos) return std::nullopt;

    bool in_brackets = place.starts_with('[');
    auto end = std::min(place.find(in_brackets ? ']' : ':'), place.size());
    to.host = place.substr(in_brackets, end - in_brackets);
    auto port = place.substr(std::min(end + in_brackets, place.size()));
    to.port = to.secure ? 443 : 80;
    if (!port.empty()) {
        auto [rest, error] = std::from_chars(port.data() + 1, port.data() + port.size(), to.port);
        if (port[0] != ':' || error != std::errc() || rest != port.data() + port.size()) return std::nullopt;
    }
    return to.host.empty() || !to.port ? std::nullopt : std::optional(to);
}

bool is_number(const std::string& host) {
    error_code no_number;
    asio::ip::make_address(host, no_number);
    return !no_number;
}

// To read all authorities takes longer than a frame may, so it is done once.
asio::ssl::context& vouched_by(const std::filesystem::path& ca_file) {
    static std::map<std::filesystem::path, asio::ssl::context> known;
    auto [found, fresh] = known.try_emplace(ca_file, asio::ssl::context::tls_client);
    auto& context = found->second;
    if (!fresh) return context;
    error_code unread;  // then nobody is trusted
    if (ca_file.empty())
        context.set_default_verify_paths(unread);
    else
        context.load_verify_file(ca_file.string(), unread);
    if (unread) log_warning("can't read who vouches for servers: ", unread.message());
    SSL_CTX_set_min_proto_version(context.native_handle(), TLS1_2_VERSION);
    return context;
}

template <class Stream>
class wire_over final : public socket_wire, public std::enable_shared_from_this<wire_over<Stream>> {
public:
    template <class... Arguments>
    wire_over(address to, std::size_t longest_frame, Arguments&... arguments)
        : server(std::move(to)), stream(io().context(), arguments...) {
        stream.read_message_max(longest_frame);
    }

    void open(result then) override {
        if (is_number(server.host)) return connect({server.host}, std::move(then));
        look_up(server.host, [=, self = this->shared_from_this()](auto addresses) {
            if (!self->was_cut) self->connect(addresses, then);
        });
    }

    void read(std::function<void(error_code, socket_frame)> then) override {
        stream.async_read(incoming, [=, self = this->shared_from_this()](auto error, std::size_t) {
            socket_frame frame{beast::buffers_to_string(self->incoming.data()), self->stream.got_text()};
            self->incoming.clear();
            then(error, std::move(frame));
        });
    }

    void write(const socket_frame& frame, result then) override {
        stream.text(frame.is_text);
        stream.async_write(asio::buffer(frame.bytes),
                           [=, self = this->shared_from_this()](auto error, std::size_t) { then(error); });
    }

    void say_goodbye(result then) override {
        stream.async_close(websocket::close_code::normal, alive(std::move(then)));
    }

    void cut() override {
        was_cut = true;
        error_code ignored;
        beast::get_lowest_layer(stream).close(ignored);
    }

private:
    result alive(result then) {
        return [then = std::move(then), self = this->shared_from_this()](error_code error) { then(error); };
    }

    void connect(const std::vector<std::string>& addresses, result then) {
        std::vector<tcp::endpoint> doors;
        for (auto& each : addresses) doors.emplace_back(asio::ip::make_address(each), server.port);
        auto& socket = beast::get_lowest_layer(stream);
        asio::async_connect(socket, doors,
                            [=, self = this->shared_from_this()](error_code error, const auto&) {
                                if (error) return then(error);
                                beast::get_lowest_layer(self->stream).set_option(tcp::no_delay(true), error);
                                self->secure(then);
                            });
    }

    void secure(result then) {
        if constexpr (std::is_same_v<Stream, tls_stream>) {
            auto& tls = stream.next_layer();
            if (!is_number(server.host)) SSL_set_tlsext_host_name(tls.native_handle(), server.host.c_str());
            tls.set_verify_mode(asio::ssl::verify_peer);
            tls.set_verify_callback(asio::ssl::host_name_verification(server.host));
            tls.async_handshake(tls.client, [=, self = this->shared_from_this()](error_code error) {
                if (error)
                    then(error);
                else
                    self->upgrade(then);
            });
        } else {
            upgrade(then);
        }
    }

    void upgrade(result then) {
        auto host = server.host.find(':') == server.host.npos ? server.host : "[" + server.host + "]";
        stream.async_handshake(host + ":" + std::to_string(server.port), server.target,
                               alive(std::move(then)));
    }

    address server;
    websocket::stream<Stream> stream;
    beast::flat_buffer incoming;
    bool was_cut = false;
};

}  // namespace

std::shared_ptr<socket_wire> socket_wire::to(const std::string& url, std::size_t longest_frame) {
    auto server = parse(url);
    if (!server) return nullptr;
    if (!server->secure) return std::make_shared<wire_over<tcp::socket>>(*server, longest_frame);
    return std::make_shared<wire_over<tls_stream>>(*server, longest_frame, vouched_by(web().ca_file()));
}

bool socket_wire::was_goodbye(error_code error) { return error == websocket::error::closed; }

}  // namespace lumora
