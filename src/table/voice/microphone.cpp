/*
 * Turns a held press into a voice clip on its way. start_record asks for the permission, and the
 * answer leads to record; from then on record_timer drives count, which keeps the time and reports
 * level and seconds left. stop_record has the recording coded as text and puts it in the outbox,
 * from which send_timer takes one slice a tick, so sending outlasts the press. The client's flags
 * for recording and playing, shared with the clip queue, keep the two apart.
 */
#include "table/voice/microphone.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "engine/system/files.h"
#include "host/device/lua_bridge.h"
#include "host/device/script_helper.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"
#include "table/table_state.h"
#include "table/voice/clip_joiner.h"

namespace lumora {

namespace {

constexpr double frame_time = 1. / 60;
constexpr double record_time_limit = 10;  // seconds
constexpr double shortest = 0.5;
constexpr int loudest = 5;
constexpr const char* raw_file = "audio_record.wav";
constexpr const char* coded_file = "audio_record.arm";

std::string path_of(const char* file) { return (files().writable() / file).string(); }

void delete_recording() {
    files().remove(raw_file);
    files().remove(coded_file);
}

}  // namespace

microphone::microphone(callbacks told)
    : told(std::move(told)),
      record_timer([this](double passed) { count(passed); }, frame_time),
      send_timer([this](double) { send_slice(); }, frame_time) {}

void microphone::start_record() {
    stop_recorder();
    record_time = 0;
    if (the_profile().is_desktop()) return show_finish_tip("该平台不支持此功能", 1);
    if (g_client.is_voice_playing) return show_box("正在播放录音,请稍后再试!", fairy_type::cry);
    held = true;
    g_lua_bridge->is_audio_open_permission(life.hold([this](microphone_permission answer) {
        // The phone may answer when the finger has long gone, or somebody else speaks by now.
        if (answer.granted && !answer.asked_now && held && !g_client.is_voice_playing) record();
        if (!answer.granted && the_profile().is_ios() && g_game.voice.tells_of_refusal)
            show_finish_tip("请确定自己是否开启录音权限");
    }));
}

void microphone::record() {
    // Two quick presses can leave two answers pending while the second one is held; the later
    // answer must not start the recorder again.
    if (record_timer.running()) return;
    g_audio->stop_music();
    g_audio->stop_effects();
    g_client.is_voice_recording = true;
    g_lua_bridge->start_audio_record(path_of(raw_file));
    // No level is below 1, so the pair of zeros differs from the first real progress, which is
    // thus always reported.
    last_progress = {};
    record_timer.run();
}

void microphone::count(double passed) {
    record_time += passed;
    // At the limit the clip is sent as if released. The release that follows finds record_time at
    // 0 and so counts as a press without a clip.
    if (record_time > record_time_limit) return stop_record(false);
    const std::pair progress{level(), int(record_time_limit) - int(record_time)};
    if (std::exchange(last_progress, progress) != progress)
        told.record_progress(progress.first, progress.second);
}

// The phone tells nothing of loudness: the bars show the time that is left, or only that it listens.
int microphone::level() const {
    if (g_game.voice.level_counts_down) return std::max(1, loudest - int(record_time / 2));
    constexpr int swing = 2 * (loudest - 1);
    // A triangle wave that takes 0.8 seconds: at 0 s it gives 5 - 4 = 1, at 0.4 s 5 - 0 = 5, at
    // 0.7 s 5 - 3 = 2, and at 0.8 s 1 again.
    return loudest - std::abs(int(record_time * 10) % swing - swing / 2);
}

void microphone::stop_recorder() {
    // Cleared before the early return, so that a permission still awaited starts nothing after the
    // press.
    held = false;
    if (!record_timer.running()) return;
    record_timer.stop();
    g_lua_bridge->stop_audio_record();
    g_client.is_voice_recording = false;
}

void microphone::move_record() {
    stop_recorder();
    // The press itself goes on. Its release still calls stop_record, which sends nothing at time
    // 0, but brings the music back and deletes the files.
    record_time = 0;
    told.load_yuyin_cancle();
}

void microphone::stop_record(bool cancel) {
    stop_recorder();
    // While a clip plays, the music stays off; the queue starts it again when that clip has ended.
    if (!g_client.is_voice_playing) g_audio->play_music();
    if (cancel || record_time <= shortest)
        told.record_cancel();
    else
        send_user_voice();
    record_time = 0;
    delete_recording();
}

void microphone::send_user_voice() {
    std::string text = g_script_helper->get_voice_send_buff(path_of(raw_file), path_of(coded_file));
    if (!text.empty() || g_game.voice.rests_after_silence) told.record_cd();
    if (text.empty()) return told.record_cancel();
    // The outbox keeps the text itself, so stop_record may delete both files while slices are
    // still waiting.
    outbox.push_back({std::move(text), record_time});
    if (!send_timer.running()) send_timer.run(false);
}

// A clip that lacks a slice is heard by nobody, and each slice sent in vain would count as a tap of the
// player.
void microphone::send_slice() {
    if (g_net->is_connect() != link_flag::up) return drop_outbox();
    // There is always a front: the timer is started after a clip was added, and stopped as soon as
    // the outbox is empty.
    outgoing& clip = outbox.front();
    send_chatting_data({{"msgcode", chat_kind::voice},
                        {"userId", get_my_id()},
                        {"chairID", g_room.my_seat_pos},
                        {"len", clip.text.size()},
                        {"duration", clip.duration},
                        {"buff", clip.text.substr(clip.sent, clip_joiner::slice)}});
    // A text of 2500 characters goes out as 1024, 1024 and 452; sent then stands at 3072, past the
    // end, and the clip is dropped.
    clip.sent += clip_joiner::slice;
    if (clip.sent >= clip.text.size()) outbox.pop_front();
    if (outbox.empty()) send_timer.stop();
}

void microphone::drop_outbox() {
    send_timer.stop();
    outbox.clear();
}

void microphone::uninit() {
    stop_recorder();
    drop_outbox();
    delete_recording();
}

}  // namespace lumora
