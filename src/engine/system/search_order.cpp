/*
 * Finds the first folder that holds a file, remembering which folders exist for as long as inotify
 * reports no change. find() splits a name into subfolder and file, with() lists where that
 * subfolder exists, and exists() sets a watch along with each answer it remembers. The file itself
 * is asked for afresh at each call.
 */
#include "engine/system/search_order.h"

#include <sys/inotify.h>
#include <sys/stat.h>
#include <unistd.h>

namespace lumora {

search_order::~search_order() {
    if (watcher >= 0) ::close(watcher);
}

void search_order::put_in_front(const std::filesystem::path& folder) {
    // Joining an empty name adds the slash that the other methods count on: "res" becomes "res/".
    folders.insert(folders.begin(), (folder / "").lexically_normal().string());
    forget();
}

std::string search_order::find(const std::string& name) {
    // After a refused watch nothing is kept from one call to the next.
    if (!watches_all || changed()) forget();
    const std::size_t file = name.rfind('/') + 1;  // 0 without a slash
    for (const std::string& folder : with(name.substr(0, file)))
        if (std::string place = folder + name.substr(file); is_file(place)) return place;
    return {};
}

const std::vector<std::string>& search_order::with(const std::string& subfolder) {
    const auto [place, fresh] = holding.try_emplace(subfolder);
    if (fresh)
        for (const std::string& folder : folders)
            if (exists(folder + subfolder)) place->second.push_back(folder + subfolder);
    return place->second;
}

// Watches the folder from now on, or the one in which it would be made.
bool search_order::exists(const std::string& folder) {
    if (const auto found = known.find(folder); found != known.end()) return found->second;
    bool there = watch(folder);
    if (!there && folder.size() > 1) {
        // Cuts off the last part: "/a/b/" becomes "/a/", and so on upwards until a folder can be
        // watched.
        exists(folder.substr(0, folder.rfind('/', folder.size() - 2) + 1));
        there = watch(folder);  // it may have come before anybody watched
    }
    return known[folder] = there;
}

bool search_order::watch(const std::string& folder) {
    constexpr auto coming_and_going =
        IN_CREATE | IN_DELETE | IN_MOVED_FROM | IN_MOVED_TO | IN_DELETE_SELF | IN_MOVE_SELF | IN_ONLYDIR;
    // Setting the watch is also the test: it fails when nothing is there, or when it is no folder.
    if (::inotify_add_watch(watcher, folder.c_str(), coming_and_going) >= 0) return true;
    if (errno == ENOENT || errno == ENOTDIR) return false;
    watches_all = false;  // the system refuses: nothing can be remembered
    return true;
}

bool search_order::changed() {
    char news[4096];
    // Never blocks. One piece of news is enough, since forget() closes the watcher along with
    // whatever is still unread.
    return ::read(watcher, news, sizeof news) > 0;
}

void search_order::forget() {
    if (watcher >= 0) ::close(watcher);
    watcher = ::inotify_init1(IN_NONBLOCK | IN_CLOEXEC);
    watches_all = watcher >= 0;
    known.clear();
    holding.clear();
}

bool is_file(const std::string& place) {
    struct stat what;
    return ::stat(place.c_str(), &what) == 0 && S_ISREG(what.st_mode);
}

}  // namespace lumora
