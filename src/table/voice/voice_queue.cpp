#include "table/voice/voice_queue.h"

#include "core/app/client.h"
#include "core/views/audio_manager.h"
#include "host/device/script_helper.h"
#include "host/device/voice_clip.h"

namespace lumora {

namespace {

// Nobody may keep the table mute for as long as he likes.
constexpr double longest_turn = 11;  // seconds; recording stops just after ten
constexpr int most_waiting = 3;      // clips of one sender

void delete_file(const std::string& path) {
    std::error_code ignored;  // one that stays is written over by a later clip
    std::filesystem::remove(path, ignored);
}

}  // namespace

void voice_queue::user_voice_chatting(const table_chat& chunk) {
    const auto text = joiner.add(chunk);
    if (!text || waiting_of(chunk.userId) >= most_waiting) return;
    std::string file = g_script_helper->get_voice_file_by_base64(*text, voice_idx);
    if (file.empty()) return;
    ++voice_idx;
    const double seconds = std::min({chunk.duration, seconds_of_voice(from_base64(*text)), longest_turn});
    clips.push_back({seconds, chunk.userId, std::move(file)});
    play_user_voice();
}

int voice_queue::waiting_of(int user) const {
    const auto first = clips.begin() + (ending ? 1 : 0);
    return int(std::ranges::count(first, clips.end(), user, &waiting_clip::userId));
}

void voice_queue::play_user_voice() {
    if (clips.empty() || voice_chat_is_busy()) return;
    g_client.is_voice_playing = true;
    g_audio->stop_effects();
    g_audio->stop_music();
    playing = g_audio->play_chatting_voice(clips.front().file);
    ending = the_clock().after(clips.front().duration, [this] { clip_has_ended(); });
    told(clips.front().userId, true);
}

// A clip may be longer than its sender has said.
void voice_queue::clip_has_ended() {
    const waiting_clip heard = std::move(clips.front());
    clips.pop_front();
    ending = 0;
    sounds().stop(playing);
    delete_file(heard.file);
    g_client.is_voice_playing = false;
    g_audio->play_music();
    told(heard.userId, false);
    play_user_voice();
}

void voice_queue::clear() {
    if (ending) {
        the_clock().cancel(std::exchange(ending, 0));
        sounds().stop(playing);
        g_client.is_voice_playing = false;
    }
    for (const waiting_clip& clip : std::exchange(clips, {})) delete_file(clip.file);
}

}  // namespace lumora
