/*
 * Puts a script named xdg-open first on the PATH, lets start_browser run it, and reads from its
 * report which address it got and which descriptors it inherited.
 */
#include "engine/system/browser.h"

#include <gmock/gmock.h>
#include <sys/socket.h>

#include <fstream>
#include <thread>

#include "engine/system/files.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

using testing::HasSubstr;

TEST(browser, inherits_none_of_the_connections) {
    const temporary_folder folder;
    // The report is written as seen and then renamed, so told appears complete or not at all.
    std::ofstream(folder / "xdg-open") << "#!/bin/sh\ncd \"${0%/*}\"\n"
                                          "{ echo \"$1\"; ls -l /proc/$$/fd; } > seen && mv seen told\n";
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const int link = ::socket(AF_INET, SOCK_STREAM, 0);  // unmarked, as a library opens it
    // Linux names a socket by its inode here, so the same text would show up in the script's list.
    const std::string its_name = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(link));

    const std::string path = std::getenv("PATH");
    ::setenv("PATH", (folder.path().string() + ":" + path).c_str(), 1);
    EXPECT_TRUE(start_browser("https://lumora.example/rules"));
    ::setenv("PATH", path.c_str(), 1);
    ::close(link);

    for (int waited = 0; waited < 3000 && !exists(folder / "told"); ++waited)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    const std::string told = read_whole(folder / "told").value_or("");
    EXPECT_THAT(told, HasSubstr("https://lumora.example/rules\n"));
    // Shows that the list was really taken, without which the next check would prove nothing.
    EXPECT_THAT(told, HasSubstr(" 1 -> "));
    EXPECT_THAT(told, Not(HasSubstr(its_name)));
}

}  // namespace
}  // namespace lumora
