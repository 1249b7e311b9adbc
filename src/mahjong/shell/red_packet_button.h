// At tables where playing earns red packets: how many games are still to play for the next, or the packet
// that waits, which opens by itself once a round. Owned by the table.
#pragma once

namespace lumora {
class table_screen;
}

namespace lumora::mahjong {

class red_packet_button {
public:
    explicit red_packet_button(table_screen& table);

    void ask_for_progress();  // on entering, and with each round's result

private:
    void udpateHbNum();
    void pressed();
    void checkShowHbAwardDlg();

    table_screen& table;
    bool hasRoundShowHb = false;
};

}  // namespace lumora::mahjong
