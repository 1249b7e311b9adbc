// A table of the stand-in hall with no client around it: the test sits in his place, and reads what he would
// be sent. Each message must also fit its carrier.
#pragma once

#include <gmock/gmock.h>

#include "core/games/catalogue.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "stand_in/hall.h"
#include "stand_in/table/table.h"
#include "temporary_folder.h"

namespace lumora {

struct with_table : testing::Test {
    using json = nlohmann::json;

    temporary_folder folder;
    file_store files{folder.path(), folder.path()};
    frame_clock clock;
    io_loop loop;
    stand_in_hall hall;
    stand_in_table* table = nullptr;
    std::vector<table_message> heard;

    // The rules are laid over the game's defaults.
    stand_in_room& open(int game_id, const json& rules = json::object(),
                        const json& switches = json::object()) {
        stand_in_room wish{
            .gameId = game_id, .gameInfo = default_rules(game_id), .seed = 7, .switches = switches};
        wish.gameInfo.update(rules);
        table = &table_of(hall, open_room(hall, wish));
        return table->room;
    }

    bool enter() {
        send_client_to(hall, table->room);
        return table->admit([this](const table_message& message) {
            const int game = table->room.gameId;
            if (gt::getProtoType(game) == proto_type::json)
                to_text(message);
            else
                to_binary(game, message);
            heard.push_back(message);
        });
    }

    void wait(double seconds) {
        for (; seconds > 0; seconds -= 0.25) clock.step(0.25);
    }

    void play_until(const std::function<bool()>& done) {
        for (int step = 0; !done(); ++step, wait(0.25)) ASSERT_LT(step, 4000) << "the table waits for ever";
    }

    void start() {
        ask(table->viewer(), "USER_READY");
        play_until([&] { return table->running(); });
    }

    // The error's name; empty when it was accepted.
    std::string ask(int seat, std::string cmd, json body = json::object()) {
        return table->hear(seat, {std::move(cmd), std::move(body)}).value_or(refusal{}).error;
    }

    std::vector<std::string> take_commands() {
        std::vector<std::string> all;
        for (const table_message& message : std::exchange(heard, {})) all.push_back(message.cmd);
        return all;
    }

    json last(const std::string& cmd) const {
        for (auto message = heard.rbegin(); message != heard.rend(); ++message)
            if (message->cmd == cmd) return message->body;
        ADD_FAILURE() << "no " << cmd << " came";
        return json::object();
    }
};

}  // namespace lumora
