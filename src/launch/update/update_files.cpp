#include "launch/update/update_files.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/wire/read_json.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

namespace fs = std::filesystem;
using json = nlohmann::json;

constexpr const char* app_version_key = "appVersion";

constexpr const char* record = "upd.exchange";  // beside upd/, so that no listed file can be called the same

void forget_other_version() {
    const std::string now = Launcher::getAppVersion(), before = settings().text(app_version_key);
    if (now == before) return;
    if (before.empty() || Launcher::clearCacheFile()) settings().set_text(app_version_key, now);
}

void finish_exchange() {
    const fs::path& own = files().writable();
    const auto text = read_whole(own / record);
    if (!text) return;
    log_info("finishing an update that was stopped");
    const json places = json::parse(*text, nullptr, false);
    const bool finished = places.is_array() && std::ranges::all_of(places, [&](const json& place) {
                              return place.is_string() && exchange_file(own, place);
                          });
    if (finished || Launcher::clearCacheFile()) end_exchange();
}

}  // namespace

std::string applied_place(RequestFile kind, const std::string& name) {
    return (kind == RequestFile::RES ? "upd/" : "upd/src_update/") + name;
}

std::optional<file_list> read_list(const fs::path& place, RequestFile kind) {
    const auto text = read_whole(place);
    return text ? read_file_list(*text, kind) : std::nullopt;
}

std::optional<file_list> packaged_list(RequestFile kind) {
    return read_list(
        files().resources() / (kind == RequestFile::RES ? "" : "src_update") / packaged_name(kind), kind);
}

std::optional<file_list> list_in_use(RequestFile kind) {
    const fs::path cached = files().writable() / applied_place(kind, cached_name(kind));
    auto list = read_list(cached, kind);
    return list ? list : packaged_list(kind);
}

void prepare_update_files() {
    files().remove(Launcher::cleared_folder);  // in case that a clearing was stopped
    forget_other_version();
    finish_exchange();
    for (const char* folder : {"upd/src_update", "head"}) files().make_folders(folder);
}

bool begin_exchange(const fs::path& own, const std::vector<std::string>& places) {
    return write_whole(own / record, json(places).dump());
}

// One that is not there any more took its place before the client was stopped.
bool exchange_file(const fs::path& own, const std::string& place) {
    const fs::path applied = own / place, fresh = downloaded_place(applied);
    std::error_code failed;
    if (fs::exists(fresh, failed)) fs::rename(fresh, applied, failed);
    if (failed) log_warning("can't put ", place, " in place: ", failed.message());
    return !failed;
}

void end_exchange() { files().remove(record); }

}  // namespace lumora
