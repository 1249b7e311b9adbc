// Whether a table can mean what a message says. A server is another program: seats, cards and the lengths of
// lists are held to the largest table and the fullest set here, so that no table has to ask again.
#pragma once

namespace google::protobuf {
class Message;
}

namespace lumora {

// Players at seats that no table has are taken out of their list, as in a JSON answer; anything else that is
// out of bounds condemns the message.
bool keep_in_bounds(google::protobuf::Message& message);

}  // namespace lumora
