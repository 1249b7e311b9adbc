#include "engine/net/web_socket.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include "engine/net/two_addresses.h"
#include "engine/network.h"
#include "stand_in/blunt_server.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class sockets : public network {
protected:
    // Notes what the socket tells.
    socket_notices notes() {
        return {.opened = [this] { told.push_back("opened"); },
                .text = [this](std::string text) { told.push_back("text " + text); },
                .binary = [this](std::string bytes) { told.push_back("binary " + bytes); },
                .failed = [this](std::string) { told.push_back("failed"); },
                .closed = [this] { told.push_back("closed"); }};
    }

    // The handlers live in the guest itself, so they hold it by plain pointer: a shared one would
    // keep the guest alive for ever and at_server would never expire. Each new connection replaces
    // at_server.
    void serve(stand_in_server& server) {
        server.receive("/websocket", [this](auto& guest) {
            at_server = guest;
            guest->on_text = [guest = guest.get()](auto& text) { guest->send_text(text); };
            guest->on_binary = [guest = guest.get()](auto& bytes) { guest->send_binary(bytes); };
        });
    }

    void SetUp() override { serve(server); }

    std::vector<std::string> told;
    std::weak_ptr<socket_guest> at_server;
    stand_in_server server;
};

TEST_F(sockets, carries_frames_in_order_from_before_the_opening_until_the_goodbye) {
    web_socket socket(server.socket_url("/websocket"), notes());
    // Sent before the connection stands, so the socket has to keep it until the opening.
    socket.send_text("房间");
    EXPECT_THAT(told, IsEmpty());
    pass();
    // The length is given because the first byte is a zero, at which a plain literal would end.
    std::string bytes("\0\xff", 2);
    socket.send_binary(bytes);
    socket.send_text("");
    EXPECT_THAT(told, ElementsAre("opened", "text 房间"));
    pass();
    std::string last;
    // Takes the place of the echo, so that the goodbye shows up only here and not in told.
    at_server.lock()->on_text = [&](auto& text) { last = text; };
    socket.send_text("bye");
    socket.close();
    // Has to be dropped without a notice: were it sent, last would not stay "bye".
    socket.send_text("too late");
    pass(2);
    EXPECT_EQ(last, "bye");
    EXPECT_THAT(told, ElementsAre("opened", "text 房间", "binary " + bytes, "text ", "closed"));
}

TEST_F(sockets, take_texts_whose_letters_were_cut_and_know_them_from_bytes) {
    web_socket socket(server.socket_url("/websocket"), notes());
    pass();
    told.clear();
    // The two bytes after the first letter begin a three-byte letter that never ends, so this is
    // no valid UTF-8. The lengths of 7, 207 and 70,007 bytes need the three ways a frame can state
    // its length: in 7, 16 or 64 bits.
    const std::string cut = "\"牌\xe5\x8f\"", medium = cut + std::string(200, 'x'),
                      long_one = cut + std::string(70'000, 'x');
    for (const std::string& each : {cut, medium, long_one}) {
        at_server.lock()->send_text(each);
        at_server.lock()->send_binary(each);
    }
    pass();
    EXPECT_THAT(told, ElementsAre("text " + cut, "binary " + cut, "text " + medium, "binary " + medium,
                                  "text " + long_one, "binary " + long_one));
}

TEST_F(sockets, put_a_letter_together_that_comes_in_two_fragments_around_a_ping) {
    web_socket socket(server.socket_url("/websocket"), notes());
    pass();
    told.clear();
    // A text frame without the final bit carries two bytes of the letter, a ping comes between,
    // and a continuation brings the third byte. The whole binary frame at the end shows that the
    // reader is back in step.
    const std::string frames[] = {"\x01\x02\xe7\x89", "\x89\x02hi", "\x80\x01\x8c", "\x82\x01!"};
    for (const std::string& frame : frames)
        for (const char byte : frame) {
            // One byte for each pass, so that headers and contents alike arrive in pieces.
            at_server.lock()->send_raw({byte});
            pass();
        }
    EXPECT_THAT(told, ElementsAre("text 牌", "binary !"));
}

TEST_F(sockets, of_a_late_server_keep_their_order) {
    web_socket socket(server.socket_url("/websocket"), notes());
    server.be_late(3);
    socket.send_text("first");
    pass(1);
    socket.send_text("second");
    // This makes 2.8 seconds since "first" was sent, just short of the delay of 3.
    pass(1.8);
    EXPECT_THAT(told, ElementsAre("opened"));
    // At 3.3 seconds "first" is due, but "second", sent one second later, not before 4.
    pass(0.5);
    EXPECT_THAT(told, ElementsAre("opened", "text first"));
    // "second" is still on its way when the delay ends, and "third" must not overtake it.
    server.be_late(0);
    socket.send_text("third");
    pass();
    EXPECT_THAT(told, ElementsAre("opened", "text first", "text second", "text third"));
}

TEST_F(sockets, take_frames_of_a_mebibyte_and_no_longer_ones) {
    web_socket socket(server.socket_url("/websocket"), notes());
    std::string longest(web_socket::longest_frame, 'x');
    socket.send_binary(longest);
    // One byte too long to send: it is left out, with no echo and no failure, and the socket stays
    // open.
    socket.send_binary(longest + "x");
    pass();
    EXPECT_THAT(told, ElementsAre("opened", "binary " + longest));
    // From the other side the same length ends the connection.
    at_server.lock()->send_binary(longest + "x");
    pass(2);
    EXPECT_THAT(std::span(told).subspan(2), ElementsAre("failed", "closed"));
}

TEST_F(sockets, fail_once_and_close_once_where_no_socket_can_be_had) {
    std::string upgrade = "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n";
    // The status and the headers before it are right, but a fixed answer can't fit the key that a
    // client draws anew for each handshake.
    blunt_server wrong_key(upgrade + "Sec-WebSocket-Accept: s3pPLMBiTxaQ9kYGzzhZRbK+xOo=\r\n\r\n");
    blunt_server endless_header("X-More: and more\r\n", true);
    blunt_server no_web("220 mail ready\r\n\r\n");
    blunt_server silence("");
    // Lends its port for the URL and is gone before anybody connects, so the connection is
    // refused.
    auto nobody = std::make_unique<stand_in_server>();
    auto nobody_there = nobody->socket_url("/websocket");
    nobody.reset();

    // Whether the fault lies in the URL, the name, the connection or the answer, the notices must
    // be the same. The port 99999 is above the highest, 65535, and the path in disguise tries to
    // bring its own line into the request.
    std::map<std::string, std::string> urls = {
        {"other status", server.socket_url("/elsewhere")},
        {"wrong key", "ws://" + wrong_key.address() + "/"},
        {"endless header", "ws://" + endless_header.address() + "/"},
        {"no web server", "ws://" + no_web.address() + "/"},
        {"silence", "ws://" + silence.address() + "/"},
        {"refused", nobody_there},
        {"plain server, TLS client", "wss://" + server.address() + "/"},
        {"no address", "ws://127.0.0.1:99999/"},
        {"a path in disguise", "ws://127.0.0.1:80 /\r\nHost: x/"},
        {"unknown name", "ws://no..name/"}};
    for (auto& [what, url] : urls) {
        told.clear();
        web_socket socket(url, notes());
        EXPECT_THAT(told, IsEmpty()) << what;
        // Long enough for the socket to give up by itself on the server that never says a word.
        pass(12);
        EXPECT_THAT(told, ElementsAre("failed", "closed")) << what;
        // The socket has told its end already, so closing it now must add nothing.
        socket.close();
        pass(2);
        EXPECT_EQ(told.size(), 2u) << what;
    }
}

TEST_F(sockets, try_the_next_address_where_one_leads_nowhere) {
    const two_addresses server_name(server.address());
    web_socket socket("ws://" + server_name.place() + "/websocket", notes());
    // One second has to do, so the socket can't wait long for the first address before it tries
    // the second.
    pass(1);
    EXPECT_THAT(told, ElementsAre("opened"));
}

TEST_F(sockets, end_however_the_link_breaks) {
    using breaks = std::function<void(socket_guest&)>;
    // Only a goodbye ends without "failed"; a lost connection and bytes that make no frame tell of
    // both.
    std::map<std::string, std::pair<breaks, std::vector<std::string>>> cases = {
        {"dropped", {[](auto& guest) { guest.drop(); }, {"failed", "closed"}}},
        {"no frame", {[](auto& guest) { guest.send_raw(std::string(16, '\xff')); }, {"failed", "closed"}}},
        {"goodbye", {[](auto& guest) { guest.hang_up(); }, {"closed"}}},
    };
    for (auto& [what, how] : cases) {
        web_socket socket(server.socket_url("/websocket"), notes());
        pass();
        told.clear();
        how.first(*at_server.lock());
        pass(2);
        EXPECT_EQ(told, how.second) << what;
    }
}

TEST_F(sockets, close_within_a_second_whatever_the_link_does) {
    // Two calls of close() give one notice, which comes within a second and never inside the call;
    // the 12 seconds after it would bring out a late failure or a second "closed".
    auto closes = [&](web_socket& socket, const char* when) {
        told.clear();
        socket.close();
        socket.close();
        EXPECT_THAT(told, IsEmpty()) << when;
        pass(1);
        EXPECT_THAT(told, ElementsAre("closed")) << when;
        pass(12);
        EXPECT_EQ(told.size(), 1u) << when;
    };
    web_socket fresh(server.socket_url("/websocket"), notes());
    closes(fresh, "in the call that made it");
    web_socket open(server.socket_url("/websocket"), notes());
    pass();
    closes(open, "open");
    web_socket dead(server.socket_url("/websocket"), notes());
    pass();
    // The server stays silent to the end of the test, so the last socket is still connecting when
    // it is closed.
    server.be_silent(true);
    dead.send_text("is anybody there?");
    closes(dead, "on a dead link");
    web_socket connecting(server.socket_url("/websocket"), notes());
    pass(1);
    closes(connecting, "while connecting");
}

TEST_F(sockets, may_be_closed_or_destroyed_by_any_of_their_notices) {
    for (std::string when : {"opened", "text", "failed", "closed"}) {
        for (bool destroy : {false, true}) {
            told.clear();
            std::unique_ptr<web_socket> socket;
            // May use socket in any notice, because none comes out of the constructor, before the
            // pointer is set.
            auto act = [&](const std::string& now) {
                told.push_back(now);
                if (now != when) return;
                if (destroy)
                    socket.reset();
                else
                    socket->close();
            };
            socket_notices notices{.opened = [&] { act("opened"); },
                                   .text = [&](auto) { act("text"); },
                                   .failed = [&](auto) { act("failed"); },
                                   .closed = [&] { act("closed"); }};
            socket = std::make_unique<web_socket>(server.socket_url("/websocket"), notices);
            socket->send_text("hello");
            pass();
            // The guest may be gone by now, if an earlier notice closed or destroyed the socket.
            // Otherwise the drop brings about "failed" and "closed".
            if (auto guest = at_server.lock()) guest->drop();
            pass(2);
            // A destroyed socket tells nothing more: destroyed at "text", the list ends with
            // "text", while one closed there still ends with "closed". Destroyed at "closed", it
            // has told that already.
            bool silent = destroy && when != "closed";
            EXPECT_EQ(std::ranges::count(told, "closed"), silent ? 0 : 1) << when << destroy;
            EXPECT_EQ(told.back(), silent ? when : "closed");
        }
    }
}

TEST_F(sockets, over_TLS_open_only_to_a_proven_server) {
    stand_in_server good(the_test_authority().vouch());
    serve(good);
    web_socket socket(good.socket_url("/websocket"), notes());
    socket.send_text("hello");
    pass();
    EXPECT_THAT(told, ElementsAre("opened", "text hello"));

    for (auto& [what, identity] : false_identities()) {
        told.clear();
        stand_in_server impostor(identity);
        serve(impostor);
        web_socket socket(impostor.socket_url("/websocket"), notes());
        // Waits in the socket before the handshake, and must not reach a server whose certificate
        // is false.
        socket.send_text("secret");
        pass(2);
        EXPECT_THAT(told, ElementsAre("failed", "closed")) << what;
        EXPECT_EQ(impostor.bytes_seen(), 0u) << what;
    }
}

TEST_F(sockets, send_small_frames_at_once) {
    web_socket socket(server.socket_url("/websocket"), notes());
    pass();
    int connections = 0;
    // Looks through the descriptors of this process, since the socket doesn't hand out its own.
    // Whatever is no TCP socket fails the first question, and listeners are not in the established
    // state.
    for (int descriptor = 3; descriptor < 256; ++descriptor) {
        tcp_info info;
        socklen_t size = sizeof info;
        if (::getsockopt(descriptor, IPPROTO_TCP, TCP_INFO, &info, &size) != 0) continue;
        if (info.tcpi_state != TCP_ESTABLISHED) continue;
        int at_once = 0;
        size = sizeof at_once;
        ::getsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &at_once, &size);
        // A single connection that holds small frames back adds 100 and breaks the limit below:
        // two good ones make 2, one good and one bad 101.
        connections += at_once ? 1 : 100;
    }
    EXPECT_LT(connections, 100);
    // Both ends of the connection belong to this process, so fewer than two means that the search
    // missed them.
    EXPECT_GE(connections, 2);
}

}  // namespace
}  // namespace lumora
