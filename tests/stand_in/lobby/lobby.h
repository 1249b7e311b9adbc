// What the stand-in hall serves the lobby with, beside rooms: coin hall, records, rankings and real names.
#pragma once

#include "stand_in/answers.h"

namespace lumora {

void serve_coin_hall(stand_in_hall& hall);
void serve_records(stand_in_hall& hall);
void serve_rankings(stand_in_hall& hall);
void serve_real_names(stand_in_hall& hall);

// ---- for all who send the client to a table

// What a request for a seat says: a form body holds the JSON as it is, a query holds it encoded.
nlohmann::json entry_asked(const web_question& question);

// The refusal for a player who sits somewhere already; null when he is free.
nlohmann::json still_seated(stand_in_hall& hall);

nlohmann::json sent_to(stand_in_hall& hall, const stand_in_room& room);

// Has bots play a round without the client's player; the code by which he can watch it.
int strangers_round(stand_in_hall& hall);

}  // namespace lumora
