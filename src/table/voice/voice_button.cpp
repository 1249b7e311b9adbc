/*
 * Joins the table's talk button to the recorder and to the queue of clips that are heard. Touches,
 * or the four record notifications of the frame, drive the recorder, whose callbacks draw the tip,
 * rest the button and let waiting clips play. Slices that arrive go to the queue, which reports
 * each speaker back for the mark on his seat. Button and tip may both be missing, so each use
 * checks for them, while hearing works without either.
 */
#include "table/voice/voice_button.h"

#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/display_levels.h"
#include "table/chat/cool_down.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

constexpr const char* res_yuyin = "yuyin.png";
constexpr const char* res_yuyin_cancle = "yuying2.png";

constexpr float slide = 100;  // a finger that moves further ends the recording; a thumb rolls less

const voice_style& style() { return g_game.voice; }

}  // namespace

voice_button::voice_button(table_screen& table)
    : table(table),
      pressed(table.part("auto_bt_voice")),
      tip(dynamic_cast<image*>(table.part("auto_im_voice_tips"))),
      heard([this](int user, bool speaks) { show_speaker(user, speaks); }),
      recorder({.record_progress = [this](int level, int seconds) { show_level(level, seconds); },
                .load_yuyin_cancle =
                    [this] {
                        // The tip is visible only once progress was reported, so a finger that
                        // slides before any recording has begun brings up no picture.
                        if (tip && tip->visible()) show_tip(res_yuyin_cancle);
                    },
                .record_cd =
                    [this] {
                        show_tip(nullptr);
                        // The queue is not started here: the next clip to arrive does that, be it
                        // the player's own.
                        if (pressed) setBtnCD(*pressed, "icon_voice_1.png");
                    },
                .record_cancel =
                    [this] {
                        show_tip(nullptr);
                        // Clips that came during the recording were held back, and no clip of his
                        // own will follow to set them going.
                        heard.play_user_voice();
                    }}) {
    if (tip) tip->set_global_order(over_dialogs);  // the rules' card lets the button be pressed
    table.listen(ui_notify_user_voice, [this](const table_chat& chunk) { heard.user_voice_chatting(chunk); });
    // What waited for the own clip to come back would wait for ever when that was lost with the link.
    table.listen(ui_notify_reconnect_scene, [this] { heard.play_user_voice(); });

    table.listen(notify_frame_user_start_record, [this] { recorder.start_record(); });
    table.listen(notify_frame_user_move_record, [this] { recorder.move_record(); });
    table.listen(notify_frame_user_stop_record, [this] { recorder.stop_record(false); });
    table.listen(notify_frame_user_cancel_record, [this] { recorder.stop_record(true); });
    // With is_frame_deal the button's touches are not heard here, and only the notifications above
    // reach the recorder.
    if (pressed && !g_game.is_frame_deal) pressed->on_touch([this](const touch& what) { touched(what); });
}

void voice_button::refresh_button() {
    if (!pressed) return;
    refresh_talk_button(*pressed);
    // Comes last, since a watcher gets no button whatever the refresh has decided.
    if (g_table.isLookIng) pressed->set_visible(false);
}

void voice_button::end() {
    if (pressed) pressed->set_touchable(false);
    recorder.uninit();
    heard.clear();
    // The recorder's uninit calls none of its callbacks, so the tip has to be hidden here.
    show_tip(nullptr);
}

void voice_button::touched(const touch& what) {
    if (what.phase == touch::ended) g_audio->play_effects();
    if (what.phase == touch::ended ? refuses_talk() : talk_is_forbidden()) return;
    if (what.phase == touch::began) {
        held_at = what.at;
        return recorder.start_record();
    }
    // The tip tells what a release does, so the way that the finger has gone decides, not the button's edge.
    if (distance(held_at, what.at) > slide) {
        // Measuring starts anew from here, so the recording is dropped once for each 100 units and
        // not at every small move: after a slide to 101, next beyond 201.
        held_at = what.at;
        recorder.move_record();
    }
    // A touch that began has returned above, so this is a release, or a touch broken off, which
    // cancels.
    if (what.phase != touch::moved) recorder.stop_record(what.broken_off);
}

void voice_button::show_tip(const char* picture) {
    if (!tip) return;
    // The bars and the label are added afresh with each progress report and would pile up
    // otherwise.
    tip->remove_children();
    tip->set_visible(picture);
    if (picture) tip->show_picture(picture);
}

void voice_button::show_level(int level, int seconds_left) {
    if (!tip) return;
    show_tip(res_yuyin);
    const vec2 whole{tip->size().width, tip->size().height};
    auto& bars = tip->add<image>("volume" + std::to_string(level) + ".png");
    bars.set_anchor({0.5, 0});
    bars.set_position(whole * vec2{0.75, 0.25});
    if (!style().tells_seconds_left) return;
    auto& time = tip->add<label>("剩余" + std::to_string(seconds_left) + "秒", 26);
    time.set_name("voice_label");
    time.set_position(whole * vec2{0.5, 0.9f});
}

// Who has left meanwhile is still heard, without a mark.
void voice_button::show_speaker(int user, bool speaks) {
    // Panel 0 stands for no mark: when a clip ends, and for a speaker who has no panel.
    table.seats().show_mark("im_voice", speaks ? panel_of_user(user).value_or(0) : 0);
    if (speaks && pressed && user == get_my_id() && !style().own_clip_mask.empty())
        setBtnCD(*pressed, style().own_clip_mask);
}

}  // namespace lumora
