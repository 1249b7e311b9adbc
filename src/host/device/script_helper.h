// Small services of the host application: distances, voice clips as text, archives, faces over a portrait.
// There from boot on as `g_script_helper`, owned by the application.
#pragma once

#include "core/app/hooks.h"
#include "engine/drawing/geometry.h"
#include "host/device/lifeline.h"

namespace lumora {

class node;
class unpacking;

struct package_report {
    std::function<void(double percent)> progress;
    std::function<void(bool complete)> done;
};

class script_helper {
public:
    script_helper();
    ~script_helper();

    void app_exit();

    double calc_distance(geo_position a, geo_position b) const;  // kilometres

    // ---- voice clips: what one player's client writes, another's plays

    // Codes a recording into a second file, and gives that file as base64; empty when there is nothing in it.
    std::string get_voice_send_buff(const std::string& recorded, const std::string& coded) const;
    // The path of a file to play; empty when the text is no voice clip.
    std::string get_voice_file_by_base64(const std::string& text, int clip) const;

    // ---- one of the ten faces, at a point of a player's portrait

    void setUsertslkImage(int face, vec2 at, const std::string& game_res_id, node& portrait) const;
    bool shows_face(const node& portrait) const;

    // ---- packages; names are those of files that the client stores

    // Goes on where an earlier attempt has ended. One at a time: a new one ends the one before.
    void download_zip(const std::string& url, const std::filesystem::path& archive, package_report report);
    void download_cancel();  // without a further report

    // Some files a frame. An archive that would write outside its folder, or is damaged, has failed.
    void uncompress_zip(const std::filesystem::path& archive, const std::filesystem::path& into,
                        package_report report);

private:
    void unpack_on(std::shared_ptr<unpacking> what, package_report report);

    std::uint64_t downloading = 0;  // 0: nothing
    lifeline life;
};

inline script_helper* g_script_helper = nullptr;

}  // namespace lumora
