#include "engine/browser.h"

#include <SDL.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <boost/algorithm/string.hpp>

#include "engine/system/io.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

// Or the window and the links to the servers would outlive a client that is killed. Done right before a
// program is started, since libraries open their descriptors unmarked and at any time.
void keep_descriptors_from_children() {
    std::error_code unlisted;
    for (const auto& open : std::filesystem::directory_iterator("/proc/self/fd", unlisted))
        if (const int descriptor = std::stoi(open.path().filename()); descriptor > STDERR_FILENO)
            ::fcntl(descriptor, F_SETFD, FD_CLOEXEC);
}

// The desktop's opener, which may become the browser itself and then ends with it. 0 where there is none.
pid_t start_opener(std::string address) {
    std::string program = "xdg-open";
    char* const arguments[] = {program.data(), address.data(), nullptr};
    pid_t opener = 0;
    keep_descriptors_from_children();
    return ::posix_spawnp(&opener, program.c_str(), nullptr, nullptr, arguments, environ) == 0 ? opener : 0;
}

// Waits for its end. What runs for a while has shown the page, however it ends.
bool has_opened(pid_t opener) {
    using clock = std::chrono::steady_clock;
    constexpr auto longest_search = std::chrono::seconds(10);
    const auto started = clock::now();
    int status = 0;
    return opener && (::waitpid(opener, &status, 0) != opener || status == 0 ||
                      clock::now() - started > longest_search);
}

void tell(bool opened) {
    if (opened) return;
    log_info("no browser has come");
    events().raise(notify_app_no_browser);
}

}  // namespace

std::string address_to_open(std::string address) {
    boost::trim(address);
    boost::replace_all(address, " ", "%20");
    const bool to_web = address.starts_with("https://") || address.starts_with("http://");
    const bool plain = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 0x7f; });
    if (to_web && plain) return address;
    // A query may hold the session.
    log_warning("not an address to open: ", address.substr(0, address.find('?')));
    return "";
}

// On a phone its host opens the page. On a desktop SDL would start the opener too, but can't tell what comes
// of it.
void start_browser(const std::string& address) {
    if (std::string_view(SDL_GetPlatform()) == "Linux")
        io().beside([opener = start_opener(address)] { return has_opened(opener); }, tell);
    else
        tell(SDL_OpenURL(address.c_str()) == 0);
}

}  // namespace lumora
