#include "engine/sound/mixer.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <dlfcn.h>

#include <atomic>

#include "engine/system/ended_by.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr int voices = 32;

// A card that plays nothing still costs a phone's battery.
constexpr std::chrono::seconds patience{20};

using sound_chunk = std::unique_ptr<Mix_Chunk, ended_by<Mix_FreeChunk>>;

// Told on whatever thread notices it.
std::atomic<bool> card_has_gone = false;

int watch_card(void*, SDL_Event* event) {
    if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which)
        card_has_gone = true;
    return 0;
}

int level(float volume) { return int(std::ceil(volume * MIX_MAX_VOLUME)); }

void say_nothing(const char*, int, const char*, int, const char*, ...) {}

// Where there is no card, the system's sound library tells the terminal so a dozen times over. What it fails
// with reaches us all the same.
void hush_sound_library() {
    void* library = ::dlopen("libasound.so.2", RTLD_LAZY);  // the one that SDL opens too
    void* set_handler = library ? ::dlsym(library, "snd_lib_error_set_handler") : nullptr;
    if (set_handler) reinterpret_cast<int (*)(decltype(&say_nothing))>(set_handler)(say_nothing);
}

}  // namespace

// Lives on the mixer's thread alone.
class mixer::card {
public:
    explicit card(mixer& owner) : owner(owner) {}
    ~card() {
        if (opened) close();
        SDL_TLSCleanup();  // what SDL keeps for a thread that it did not start
    }

    void play(sound_id id, const std::string& file, float volume) {
        set_music_volume(music_volume);  // its card may have gone, and another come
        if (volume == 0 || !open()) return;
        sound_chunk chunk(Mix_LoadWAV(file.c_str()));
        if (!chunk) return tell_unplayable(file);
        Mix_VolumeChunk(chunk.get(), level(volume));
        const int free = Mix_PlayChannel(-1, chunk.get(), 0);
        if (free >= 0) channels[free] = {id, std::move(chunk)};
    }

    void loop(sound_id id, std::string file, float volume) {
        music.reset();
        music_id = id;
        music_file = std::move(file);
        set_music_volume(volume);
    }

    void set_volume(sound_id id, float volume) {
        if (id == music_id) return set_music_volume(volume);
        if (const channel* on = find(id)) Mix_VolumeChunk(on->chunk.get(), level(volume));
    }

    void stop(sound_id id) {
        if (id == music_id) {
            music.reset();
            music_id = no_sound;
            music_volume = 0;
        } else if (channel* on = find(id)) {
            *on = {};  // a chunk that goes falls silent
        }
    }

    // Looks for a card that has come, or another for one that has gone; and lets go of it while nothing is
    // heard.
    void rest() {
        if (music_volume > 0)
            set_music_volume(music_volume);
        else if (opened && Mix_Playing(-1) == 0)
            close();
    }

private:
    struct channel {
        sound_id id = no_sound;
        sound_chunk chunk;  // kept until the channel is needed again
    };

    // Silent music costs nothing: it is opened when it is first heard, and stands still while it is not.
    void set_music_volume(float volume) {
        music_volume = volume;
        if (volume == 0) return Mix_PauseMusic();
        if (card_has_gone && opened) close();
        if (!music && !start_music()) return;
        Mix_VolumeMusic(level(volume));
        Mix_ResumeMusic();
    }

    bool start_music() {
        if (music_file.empty() || !open()) return false;
        SDL_RWops* source = SDL_RWFromFile(music_file.c_str(), "rb");
        if (source) music.reset(Mix_LoadMUSType_RW(source, MUS_NONE, 1));  // by content, not by name
        if (music && Mix_PlayMusic(music.get(), -1) == 0) return true;
        tell_unplayable(std::exchange(music_file, ""));
        return false;
    }

    void tell_unplayable(const std::string& file) {
        owner.complain("can't play " + file + ": " + Mix_GetError());
    }

    channel* find(sound_id id) {
        const auto found = std::ranges::find(channels, id, &channel::id);
        return found == channels.end() ? nullptr : &*found;
    }

    bool open() {
        if (card_has_gone && opened) close();
        if (opened || owner.time() < next_try) return opened;
        hush_sound_library();
        card_has_gone = false;
        opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
        if (opened && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            opened = false;
        }
        if (!opened) {
            next_try = owner.time() + patience.count();
            if (!std::exchange(told_of_none, true))
                owner.complain(std::string("no sound card: ") + SDL_GetError());
            return false;
        }
        SDL_AddEventWatch(watch_card, nullptr);
        Mix_AllocateChannels(voices);
        return true;
    }

    void close() {
        music.reset();
        for (channel& one : channels) one.chunk.reset();
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_DelEventWatch(watch_card, nullptr);
        opened = false;
    }

    mixer& owner;
    bool opened = false;
    double next_try = 0;  // after one that has failed
    bool told_of_none = false;
    std::array<channel, voices> channels;
    std::unique_ptr<Mix_Music, ended_by<Mix_FreeMusic>> music;
    sound_id music_id = no_sound;
    float music_volume = 0;
    std::string music_file;
};

mixer::mixer() : server([this] { serve(); }) {}

mixer::~mixer() {
    send({});
    server.join();
}

void mixer::play(sound_id id, std::string file, float volume) {
    send([=, file = std::move(file)](card& on) { on.play(id, file, volume); });
}

void mixer::loop(sound_id id, std::string file, float volume) {
    send([=, file = std::move(file)](card& on) { on.loop(id, file, volume); });
}

void mixer::set_volume(sound_id id, float volume) {
    send([=](card& on) { on.set_volume(id, volume); });
}

void mixer::stop(sound_id id) {
    send([=](card& on) { on.stop(id); });
}

void mixer::send(std::function<void(card&)> order) {
    std::vector<std::string> news;
    {
        const std::lock_guard lock(guard);
        orders.push_back(std::move(order));
        news.swap(troubles);
    }
    arrived.notify_one();
    for (const std::string& one : news) log_info(one);
}

void mixer::complain(std::string trouble) {
    const std::lock_guard lock(guard);
    troubles.push_back(std::move(trouble));
}

void mixer::serve() {
    card on(*this);
    for (;;) {
        std::unique_lock lock(guard);
        if (!arrived.wait_for(lock, patience, [this] { return !orders.empty(); })) {
            lock.unlock();
            on.rest();
            continue;
        }
        const auto order = std::move(orders.front());
        orders.pop_front();
        lock.unlock();
        if (!order) return;
        order(on);
    }
}

}  // namespace lumora
