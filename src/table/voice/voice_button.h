// Talking at a table: `auto_bt_voice`, which records while it is held, the tip `auto_im_voice_tips`, and the
// mark on the seat of whoever is heard. A table without the button still hears. Owned by the table's screen.
#pragma once

#include "engine/scene/image.h"
#include "table/voice/microphone.h"
#include "table/voice/voice_queue.h"

namespace lumora {

class table_screen;

class voice_button {
public:
    explicit voice_button(table_screen& table);

    void refresh_button();
    void end();  // of recording, sending and playing

private:
    void touched(const touch& what);
    void show_tip(const char* picture);  // none: hides it
    void show_level(int level, int seconds_left);
    void show_speaker(int user, bool speaks);

    table_screen& table;
    node* pressed;
    image* tip;
    vec2 held_at;
    voice_queue heard;
    microphone recorder;
};

}  // namespace lumora
