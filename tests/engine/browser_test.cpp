/*
 * Checks how a web page is handed to the desktop's opener. A small script put alone on the PATH
 * plays the opener, and its exit code decides whether the notice of a missing browser is raised.
 * That notice arrives through the loop, so the loop has to be drained before the result counts.
 */
#include "engine/browser.h"

#include <gmock/gmock.h>
#include <sys/socket.h>

#include <fstream>

#include "engine/system/files.h"
#include "engine/system/io.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

using testing::HasSubstr;

struct browser : testing::Test {
    // Whether the desktop's opener, this script or none at all, brings a browser.
    bool comes(const std::string& script) {
        std::filesystem::remove(folder / "xdg-open");
        if (!script.empty()) {
            std::ofstream(folder / "xdg-open") << "#!/bin/sh\n" + script;
            std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
        }
        // Copied into a string, since the pointer from getenv may not outlive the setenv that
        // follows.
        const std::string path = std::getenv("PATH");
        ::setenv("PATH", folder.path().c_str(), 1);  // or the machine's own would open the page
        bool failed = false;
        const auto told = events().listen(notify_app_no_browser, [&] { failed = true; });
        start_browser("https://lumora.example/rules");
        // A failure must not be told before start_browser has returned.
        EXPECT_FALSE(failed) << "inside the call";
        ::setenv("PATH", path.c_str(), 1);
        loop.drain();
        return !failed;
    }

    const temporary_folder folder;
    dispatcher notices;
    io_loop loop;
};

TEST_F(browser, is_missed_where_none_comes) {
    EXPECT_TRUE(comes("exit 0"));
    EXPECT_FALSE(comes("exit 3")) << "no program for pages";
    EXPECT_FALSE(comes("")) << "no opener";
}

TEST_F(browser, inherits_none_of_the_connections) {
    const int link = ::socket(AF_INET, SOCK_STREAM, 0);  // unmarked, as a library opens it
    const std::string its_name = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(link));
    // The script notes its argument and its open descriptors beside itself. It names /bin/ls in
    // full because the PATH holds nothing but its own folder.
    EXPECT_TRUE(comes("{ echo \"$1\"; /bin/ls -l /proc/$$/fd; } > \"${0%/*}/told\""));
    ::close(link);
    const std::string told = read_whole(folder / "told").value_or("");
    EXPECT_THAT(told, HasSubstr("https://lumora.example/rules\n"));
    // Proves that the descriptors were really listed; otherwise the missing socket below would
    // mean nothing.
    EXPECT_THAT(told, HasSubstr(" 1 -> "));
    EXPECT_THAT(told, Not(HasSubstr(its_name)));
}

}  // namespace
}  // namespace lumora
