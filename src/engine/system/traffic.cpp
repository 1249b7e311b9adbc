#include "engine/system/traffic.h"

#include <fcntl.h>
#include <linux/tcp.h>
#include <netinet/in.h>
#include <sys/socket.h>

namespace lumora {
namespace {

constexpr int listening = 10;  // as a state of the kernel's; its counts mean something else then

template <class Call>
void each_descriptor(Call call) {
    constexpr int longest_gap = 64;  // they are given from the lowest free number up
    for (int descriptor = 0, missing = 0; missing < longest_gap; ++descriptor) {
        bool is_open = ::fcntl(descriptor, F_GETFD) >= 0;
        missing = is_open ? 0 : missing + 1;
        if (is_open) call(descriptor);
    }
}

}  // namespace

std::uint64_t bytes_under_way() {
    each_descriptor(
        [on = 1](int descriptor) { ::setsockopt(descriptor, IPPROTO_TCP, TCP_QUICKACK, &on, sizeof on); });
    std::uint64_t sum = 0;
    each_descriptor([&](int descriptor) {
        tcp_info info{};
        socklen_t size = sizeof info;
        bool is_tcp = ::getsockopt(descriptor, IPPROTO_TCP, TCP_INFO, &info, &size) == 0;
        if (is_tcp && info.tcpi_state != listening) sum += info.tcpi_unacked + info.tcpi_notsent_bytes;
    });
    return sum;
}

}  // namespace lumora
