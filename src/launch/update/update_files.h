// What updates have brought, below upd/ in the client's own folder, and how new files take the place of old
// ones: all or none of them, at whatever moment the client is stopped. Places are relative to that folder.
#pragma once

#include "launch/update/file_list.h"

namespace lumora {

std::string applied_place(RequestFile kind, const std::string& name);
inline std::string downloaded_place(const std::string& applied) {
    return applied + std::string(updateFilePostfix);
}

// The one that an update has brought, else the one that came with the client.
std::optional<file_list> list_in_use(RequestFile kind);
std::optional<file_list> packaged_list(RequestFile kind);
std::optional<file_list> read_list(const std::filesystem::path& place, RequestFile kind);  // at a full path

// Before anything is read from there: throws away what was made for another version of the app, and finishes
// the exchange that a stopped client has begun.
void prepare_update_files();

// Once the record of it is on the disk, an exchange will be finished, if need be by the next start; before
// that, the old files stand. The first two may run beside the frame loop and outlast the client, so they are
// told its own folder.
bool begin_exchange(const std::filesystem::path& own, const std::vector<std::string>& places);
bool exchange_file(const std::filesystem::path& own, const std::string& place);
void end_exchange();

}  // namespace lumora
