// What happens in the hall while somebody walks through it: tables go on, people come and go, managers and
// owners edit. The center tells what a real one would. What it has no word for happens while its link is
// down, so that the client has to ask. Owned by the wanderer.
#pragma once

#include "stand_in/clubs/clubs.h"
#include "visit/wander/luck.h"

namespace lumora {

class others {
public:
    others(stand_in_hall& hall, luck& chance) : hall(hall), chance(chance) {}

    std::string act();  // once, now; in words

private:
    // The one that the player looks at, else any of his.
    stand_in_club* club();
    void change_table(stand_in_club& at);
    void change_floor(stand_in_club& at);
    void edit(stand_in_club& at);
    void change_people(stand_in_club& at);
    void change_rights(stand_in_club& at);
    void change_membership(stand_in_club& at);
    void stop_tables(stand_in_club& at);
    void change_level(stand_in_club&);
    void change_gifts(stand_in_club&);
    void send_mail(stand_in_club&);

    stand_in_hall& hall;
    luck& chance;
};

}  // namespace lumora
