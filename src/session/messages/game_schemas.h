// The three schemas side by side, for the few files of this module that know them all. Heavy: for .cpp files
// only.
#pragma once

#include "proto/chudadi.pb.h"
#include "proto/doudizhu.pb.h"
#include "proto/mahjong.pb.h"

namespace lumora {

struct mahjong_schema {
    using Request = proto::mahjong::Request;
    using Response = proto::mahjong::Response;
    using Snapshot = proto::mahjong::UserReconnectResponse;
    static constexpr auto APPLY_DISMISS = Request::APPLY_DISMISS;
    static constexpr auto AGREE_DISMISS = Request::AGREE_DISMISS;
};

struct doudizhu_schema {
    using Request = proto::doudizhu::Request;
    using Response = proto::doudizhu::Response;
    using Snapshot = proto::doudizhu::UserReconnectResponse;
    static constexpr auto APPLY_DISMISS = Request::APPLY_DISMISS_TABLE;
    static constexpr auto AGREE_DISMISS = Request::AGREE_DISMISS_TABLE;
};

struct chudadi_schema {
    using Request = proto::chudadi::Request;
    using Response = proto::chudadi::Response;
    using Snapshot = proto::chudadi::UserReconnectResponse;
    static constexpr auto APPLY_DISMISS = Request::APPLY_DISMISS_TABLE;
    static constexpr auto AGREE_DISMISS = Request::AGREE_DISMISS_TABLE;
};

using game_schema = std::variant<std::monostate, mahjong_schema, doudizhu_schema, chudadi_schema>;

// The one that is current: set by load_game_schema, monostate while a game talks JSON.
const game_schema& current_game_schema();

}  // namespace lumora
