// The mahjong schema's messages, made into the table's own types. Each throws `unreadable` where a JSON text
// inside is not what it should be.
#pragma once

#include "mahjong/model/moves.h"
#include "mahjong/model/results.h"

namespace lumora::proto::mahjong {
class SendCardsResponse;
class SendDrawCardsResponse;
class SendUserDiscardResponse;
class SendUserPengCardResponse;
class SendUserChiCardResponse;
class SendUserGangCardResponse;
class SendUserHuCardResponse;
class SendRoundRecordResponse;
class SendGameOverResponse;
}  // namespace lumora::proto::mahjong

namespace lumora::mahjong {

namespace wire = proto::mahjong;

snapshot from_message(const wire::SendCardsResponse& deal);
draw_move from_message(const wire::SendDrawCardsResponse& push);
discard_move from_message(const wire::SendUserDiscardResponse& push);
claim_move from_message(const wire::SendUserPengCardResponse& push);
claim_move from_message(const wire::SendUserChiCardResponse& push);
claim_move from_message(const wire::SendUserGangCardResponse& push);
claim_move from_message(const wire::SendUserHuCardResponse& push);
round_outcome from_message(const wire::SendRoundRecordResponse& push);
final_record from_message(const wire::SendGameOverResponse& push);

}  // namespace lumora::mahjong
