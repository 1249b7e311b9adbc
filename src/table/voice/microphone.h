// Records the player's words for as long as he holds the button, ten seconds at most, and sends them in
// slices, one a frame. It draws nothing. Owned by the table's voice button.
#pragma once

#include <deque>

#include "core/app/timer.h"
#include "host/device/lifeline.h"

namespace lumora {

class microphone {
public:
    struct callbacks {
        std::function<void(int level, int seconds_left)> record_progress;  // levels 1 to 5
        std::function<void()> load_yuyin_cancle;                           // the finger has slid away
        std::function<void()> record_cd;                                   // a clip is on its way
        std::function<void()> record_cancel;                               // the press is over, with none
    };
    explicit microphone(callbacks told);

    void start_record();
    void move_record();  // drops what was recorded, as the player now reads
    void stop_record(bool cancel);

    void uninit();  // nothing more is recorded or sent

private:
    void record();
    void count(double passed);
    int level() const;
    void stop_recorder();
    void send_user_voice();
    void send_slice();
    void drop_outbox();

    struct outgoing {
        std::string text;
        double duration;
        std::size_t sent = 0;
    };
    callbacks told;
    bool held = false;
    double record_time = 0;
    std::pair<int, int> last_progress;
    std::deque<outgoing> outbox;
    timer record_timer;
    timer send_timer;
    lifeline life;
};

}  // namespace lumora
