// Small services that the launch scene brings into the world and that everybody uses afterwards: versions,
// the damage check of updated files, a plain web request, the install's store channel.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

inline constexpr const char* g_version = "2.3.1";  // of the client's own code; servers are told
inline constexpr int channelId = 1003;             // how this build is distributed

std::string to_hex(std::string_view bytes, const char* digits = "0123456789abcdef");
std::string to_md5(std::string_view bytes);  // 32 lower-case hexadecimal digits

namespace Launcher {

struct launch_values {
    int curVersion = 0;                                // of the resource list in use
    std::string down_url;                              // from the entry's parameters; see download_page()
    std::shared_ptr<const nlohmann::json> gameConfig;  // those parameters, once accepted
    bool isAppStore = false;                           // they name this version as the one in the App Store
    bool isGotoGps = false;   // the player was sent to the system's location settings
    bool hasGotoGps = false;  // his position has reached the server
};

inline launch_values values;

std::string download_page();

// Less than, equal to or greater than 0, part by part from the left; a missing part counts as 0.
int VersionCompare(std::string_view a, std::string_view b);

std::string getAppVersion();
std::string getGameVersion();  // as screens show it: A_1.0.7_35

// What a file list says of a file's content: the digest of the bytes written as hexadecimal text.
std::string file_code(std::string_view bytes);
// No code: always sound.
bool checkFileDataWithMd5(std::string_view bytes, const std::optional<std::string>& code);
// Of the file at this very place; may run beside the frame loop, and outlast the client.
bool checkFileWithMd5(const std::string& path, const std::optional<std::string>& code);

// The answer's text and 0, or an empty text and -1; exactly once.
void http_get(const std::string& url, std::function<void(const std::string& answer, int error)> callback,
              double timeout = 30);

// All that updates have brought, so that the next start uses the packaged files; whether it is gone. It is
// moved aside at once, and then ends there piece by piece.
bool clearCacheFile();
inline constexpr const char* cleared_folder = "upd.cleared";

void setAppChannel();  // the store that this package came from

}  // namespace Launcher
}  // namespace lumora
