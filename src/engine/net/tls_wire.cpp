/*
 * Puts TLS between the TCP socket and the web socket. secure() shakes hands and has the
 * certificate compared with the host, and only success leads on to upgrade(). Wires with the same
 * file of authorities share one context.
 */
#include <boost/asio/ssl.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include "engine/net/http.h"
#include "engine/net/wire_over.h"
#include "engine/system/log.h"

namespace lumora {
namespace {

namespace asio = boost::asio;
using boost::system::error_code;
using tls_stream = asio::ssl::stream<asio::ip::tcp::socket>;

// To read all authorities takes longer than a frame may, so it is done once.
asio::ssl::context& vouched_by(const std::filesystem::path& ca_file) {
    // Streams refer to their context, so it has to outlive them; entries of a map also stay where
    // they are when others join.
    static std::map<std::filesystem::path, asio::ssl::context> known;
    auto [found, fresh] = known.try_emplace(ca_file, asio::ssl::context::tls_client);
    auto& context = found->second;
    // The file is read on the first call only, so a later change to it has no effect while the
    // program runs.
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

class tls_wire final : public wire_over<tls_stream> {
public:
    using wire_over::wire_over;

private:
    void secure(result then) override {
        auto& tls = stream.next_layer().next_layer();
        // The server name extension allows names only, no numeric addresses.
        if (!is_number(server.host)) SSL_set_tlsext_host_name(tls.native_handle(), server.host.c_str());
        tls.set_verify_mode(asio::ssl::verify_peer);
        // Verifying the peer alone would accept a valid certificate of any other host.
        tls.set_verify_callback(asio::ssl::host_name_verification(server.host));
        tls.async_handshake(tls.client, alive([this, then = std::move(then)](error_code error) {
                                if (error)
                                    then(error);
                                else
                                    upgrade(then);
                            }));
    }
};

}  // namespace

std::shared_ptr<socket_wire> make_tls_wire(socket_place to, std::size_t longest_frame) {
    // Web sockets go by the authorities of the web client, which must exist by now.
    return std::make_shared<tls_wire>(std::move(to), longest_frame, vouched_by(web().ca_file()));
}

}  // namespace lumora
