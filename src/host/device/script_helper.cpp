/*
 * Answers small requests of the client. Distances, voice clips and faces are done within the call,
 * while downloads and unpacking report later through a package_report. `downloading` ties
 * download_zip(), its end and download_cancel() together. An unpacking has no such member: its
 * state travels in a shared object from one clock step to the next.
 */
#include "host/device/script_helper.h"

#include <numbers>

#include "engine/engine.h"
#include "engine/net/http.h"
#include "engine/scene/clip.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "host/device/unpacking.h"
#include "host/device/voice_clip.h"

namespace lumora {

namespace {

constexpr int faces = 10;
constexpr int first_face_tag = 10000;

}  // namespace

script_helper::script_helper() { g_script_helper = this; }

// A helper made later has already put itself into the global, and the end of the older one must
// not clear that.
script_helper::~script_helper() {
    if (g_script_helper == this) g_script_helper = nullptr;
}

void script_helper::app_exit() { the_engine().quit(); }

// The haversine formula on a round earth, which is right to half a percent.
double script_helper::calc_distance(geo_position a, geo_position b) const {
    constexpr double earth_radius = 6371, degree = std::numbers::pi / 180;
    // Half the angle between the latitudes, in radians. One degree apart on one meridian gives
    // 0.008727 here and 0 across, so about 111.2 km in the end.
    const double up = std::sin((b.latitude - a.latitude) * degree / 2);
    const double across = std::sin((b.longitude - a.longitude) * degree / 2);
    const double share =
        up * up + std::cos(a.latitude * degree) * std::cos(b.latitude * degree) * across * across;
    // For points on opposite sides of the earth, rounding can lift the share just above 1, where
    // asin gives no number.
    return 2 * earth_radius * std::asin(std::sqrt(std::min(share, 1.)));
}

// The text is made from the whole coded file, header included. A recording that can't be read or
// coded, or a clip that can't be written, gives an empty text.
std::string script_helper::get_voice_send_buff(const std::string& recorded, const std::string& coded) const {
    const auto recording = read_whole((files().writable() / recorded).string());
    const std::string clip = recording ? code_voice(*recording) : "";
    return !clip.empty() && files().write(coded, clip) ? to_base64(clip) : "";
}

// The bytes are checked before they reach the disk. The clip number makes the name, 7 giving
// voice_7.wav, so calls with the same number share one file.
std::string script_helper::get_voice_file_by_base64(const std::string& text, int clip) const {
    const std::string voice = from_base64(text);
    const std::string name = "voice_" + std::to_string(clip) + ".wav";
    return is_voice(voice) && files().write(name, voice) ? (files().writable() / name).string() : "";
}

void script_helper::setUsertslkImage(int face, vec2 at, const std::string& game_res_id,
                                     node& portrait) const {
    if (face < 0 || face >= faces) return;
    const int tag = first_face_tag + face;
    // Each face has its own tag, 10003 for face 3. The same face starts afresh, while different
    // faces can stand on one portrait together. The old one is gone even if the new one then fails
    // to load.
    if (node* same = portrait.child(tag)) same->remove();
    auto shown =
        clip::from_file("game_res/" + game_res_id + "/superAni/face_0_0" + std::to_string(face) + ".json");
    if (!shown) return;
    shown->set_position(at);
    shown->play();
    portrait.adopt(std::move(shown), 0, tag);
}

bool script_helper::shows_face(const node& portrait) const {
    // Goes by the tags that setUsertslkImage() gives, 10000 to 10009, so the two must keep to the
    // same range.
    for (int face = 0; face < faces; ++face)
        if (portrait.child(first_face_tag + face)) return true;
    return false;
}

void script_helper::download_zip(const std::string& url, const std::filesystem::path& archive,
                                 package_report report) {
    download_cancel();
    downloading =
        web().download({.url = url, .target = files().writable() / archive, .resume = true},
                       life.hold([=, this](const download_result& result) {
                           // Cleared before the report, since done() may start another download,
                           // whose number would otherwise be wiped out.
                           downloading = 0;
                           report.done(result.error.empty());
                       }),
                       life.hold([=](const download_progress& now) {
                           // A total of 0 would divide by zero and is reported as 0 percent; 512
                           // of 2048 bytes are 25.
                           report.progress(now.total ? 100. * double(now.received) / double(now.total) : 0);
                       }));
}

void script_helper::download_cancel() {
    if (downloading) web().abort(std::exchange(downloading, 0));
}

void script_helper::uncompress_zip(const std::filesystem::path& archive, const std::filesystem::path& into,
                                   package_report report) {
    const auto& home = files().writable();
    // The archive is opened and inspected within this call; writing starts with the first clock
    // step.
    unpack_on(std::make_shared<unpacking>(home / archive, home / into), std::move(report));
}

void script_helper::unpack_on(std::shared_ptr<unpacking> what, package_report report) {
    // Each step sets up the next one. The captured pointer keeps the archive open between them,
    // and the last step lets go of it.
    the_clock().after(0, life.hold([=, this] {
        const auto stage = what->some();
        if (stage != unpacking::stage::failed) report.progress(what->percent());
        if (stage == unpacking::stage::going_on)
            unpack_on(what, report);
        else
            report.done(stage == unpacking::stage::complete);
    }));
}

}  // namespace lumora
