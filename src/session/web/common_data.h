// Hears the answers that concern no single screen: they come in the hall, at a table and in a replay alike.
// Made by the launcher, as `comonData`.
#pragma once

#include "core/app/data.h"
#include "session/events.h"
#include "session/web/newest_word.h"

namespace lumora {

// How far the player is on his way to the next red packet.
struct red_packet_progress {
    int maxNum = 0;           // games to play for it
    int playNum = 0;          // of them played
    bool isOver = false;      // the activity has ended
    std::string redPacketId;  // one that waits to be opened; empty: none
};

class CommonData final : public data {
public:
    CommonData();
    ~CommonData() override;

    std::optional<red_packet_progress> hb_data;  // none until the first answer; each log-in starts without
    void take_progress(std::optional<red_packet_progress> told);  // unless a newer word has come

private:
    newest_word newest_progress;
    void succeeded(const http_response& answer);
    void failed(const http_failure& failure);
};

inline CommonData* comonData = nullptr;

}  // namespace lumora
