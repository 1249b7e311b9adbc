/*
 * Serves `params` and the files of each published version from a temporary folder. `publish`
 * writes the files first, then their signed lists, and last points `params` at the version. `path`
 * gives the web path, and `file` the same path below the folder without `root`, so what is written
 * is found again: version 3 of `a` is asked for as /updates/3/3/a and lies in 3/3/a.
 */
#include "stand_in/update_store.h"

#include "engine/system/files.h"

namespace lumora {

namespace {

constexpr std::string_view root = "/updates/";

}  // namespace

update_store::update_store(stand_in_server& at) : at(at) {
    // `params` is dumped at each request, so a test may change it after publishing.
    at.answer("/marble_lagoon/gameParams.json",
              [this](const web_question&) { return web_reply{params.dump()}; });
    at.answer(std::string(root), [this](const web_question& question) {
        const std::string name = question.path.substr(root.size());
        const auto bytes = stays_below(name) ? read_whole(folder / name) : std::nullopt;
        return bytes ? web_reply{*bytes, 200, "application/octet-stream"} : web_reply{"", 404};
    });
}

std::string update_store::path(int version, const std::string& name) {
    const std::string number = std::to_string(version);
    return std::string(root) + number + "/" + number + "/" + name;
}

std::filesystem::path update_store::file(int version, const std::string& name) const {
    return folder / path(version, name).substr(root.size());
}

void update_store::publish(int version, const std::map<std::string, std::string>& files) {
    for (auto& [name, bytes] : files) write_whole(file(version, name), bytes);
    write_lists(file(version, ""), version, &key);
    params["flist"] = version;
    params["cnd_url"] = at.url(std::string(root));
}

}  // namespace lumora
