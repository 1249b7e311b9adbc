/*
 * Checks versions, files and the install at launch. Two checksums share one piecewise MD5:
 * to_md5() takes the bytes as they are, file_code() their upper-case hex text, and the file checks
 * use the latter. The version comparison also decides whether setAppChannel() looks up the store.
 */
#include "core/app/launch_tools.h"

#include <openssl/evp.h>

#include <charconv>
#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "core/app/profile.h"
#include "core/wire/redact.h"
#include "core/wire/split_text.h"
#include "engine/net/http.h"
#include "engine/system/ended_by.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

// Takes the next part off `version`. A part that is missing or doesn't start with a number counts
// as 0, and `3b` counts as 3.
int next_number(std::string_view& version) {
    const auto part = next_part(version, '.');
    int number = 0;
    std::from_chars(part.data(), part.data() + part.size(), number);
    return number;
}

// Of what the bytes are written as, piece by piece, so that a large file is not held once more.
template <class Written>
std::string md5_of(std::string_view bytes, Written written) {
    constexpr std::size_t piece = 1 << 16;
    const std::unique_ptr<EVP_MD_CTX, ended_by<EVP_MD_CTX_free>> digest(EVP_MD_CTX_new());
    EVP_DigestInit_ex(digest.get(), EVP_md5(), nullptr);
    for (; !bytes.empty(); bytes.remove_prefix(std::min(bytes.size(), piece))) {
        // Hex doubles a piece to 128 KB at most. Each byte is written by itself, so cutting into
        // pieces doesn't change the digest.
        const auto next = written(bytes.substr(0, piece));
        EVP_DigestUpdate(digest.get(), next.data(), next.size());
    }
    std::array<char, EVP_MAX_MD_SIZE> code;
    unsigned size = 0;
    EVP_DigestFinal_ex(digest.get(), reinterpret_cast<unsigned char*>(code.data()), &size);
    return to_hex({code.data(), size});
}

}  // namespace

std::string to_hex(std::string_view bytes, const char* digits) {
    std::string text;
    text.reserve(bytes.size() * 2);
    // Unsigned, since a byte from 0x80 up could otherwise be negative and index before `digits`.
    // 0xAF takes digits 10 and 15.
    for (const unsigned char byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::string to_md5(std::string_view bytes) {
    return md5_of(bytes, [](std::string_view piece) { return piece; });
}

namespace Launcher {

std::string download_page() { return values.down_url.empty() ? the_build().down_url : values.down_url; }

int VersionCompare(std::string_view a, std::string_view b) {
    // Runs until both are used up, so `1.2` equals `1.2.0`; `1.0.10` comes after `1.0.6`, as 10 is
    // more than 6.
    while (!a.empty() || !b.empty()) {
        const int left = next_number(a), right = next_number(b);
        if (left != right) return left < right ? -1 : 1;
    }
    return 0;
}

std::string getAppVersion() { return the_profile().app_version; }

std::string getGameVersion() {
    const char letter = the_profile().is_android() ? 'A' : the_profile().is_ios() ? 'I' : 'W';
    // The brackets make a string first, as a char plus a literal would only move a pointer.
    // Version 1.0.6 with curVersion 12 on Android gives `A_1.0.6_12`.
    return letter + ("_" + getAppVersion()) + "_" + std::to_string(values.curVersion);
}

std::string file_code(std::string_view bytes) {
    return md5_of(bytes, [](std::string_view piece) { return to_hex(piece, "0123456789ABCDEF"); });
}

bool checkFileDataWithMd5(std::string_view bytes, const std::optional<std::string>& code) {
    // Without a code everything passes; with one, the case of the letters must match too.
    return !code || file_code(bytes) == *code;
}

bool checkFileWithMd5(const std::string& path, const std::optional<std::string>& code) {
    const auto bytes = read_whole(path);
    // A file that can't be read fails even when there is no code.
    return bytes && checkFileDataWithMd5(*bytes, code);
}

void http_get(const std::string& url, std::function<void(const std::string&, int)> callback, double timeout) {
    web().send({.url = url, .header = {}, .timeout = timeout},
               [url, callback = std::move(callback)](const http_answer& answer) {
                   if (!answer.ok()) log_info(redacted(url), ": status ", answer.status, " ", answer.error);
                   if (answer.ok())
                       callback(answer.body, 0);
                   else
                       callback("", -1);
               });
}

// A client that is stopped meanwhile must not find half of it.
bool clearCacheFile() {
    // Leftovers of an interrupted run could make the rename fail.
    files().remove(cleared_folder);
    const auto updated = files().writable() / "upd";
    std::error_code failed;
    // Takes the folder out of use in one step, before the slower deletion. When there is none, the
    // error is not thrown and the result is still true.
    std::filesystem::rename(updated, files().writable() / cleared_folder, failed);
    files().remove(cleared_folder);
    return !std::filesystem::exists(updated, failed);
}

void setAppChannel() {
    static const std::map<std::string_view, int> stores = {
        {"com.orvex.lumora.vivo", C_ID::vivo},
        {"com.tencent.tmgp.orvex.lumora", C_ID::yyb},
        {"com.orvex.lumora.huawei", C_ID::huawei},
    };
    profile& install = the_profile();
    // Older Android packages can't be asked for their name.
    if (!install.is_android() || VersionCompare(install.app_version, "1.0.6") < 0) return;
    // A package that isn't listed keeps the channel it had.
    const auto store = stores.find(install.package_name);
    if (store != stores.end()) install.ChannleAppID = store->second;
}

}  // namespace Launcher
}  // namespace lumora
