#include "session/messages/message_check.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "core/player/room.h"
#include "engine/system/log.h"

namespace lumora {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

constexpr int longest_list = 144;  // tiles of a full set
constexpr int largest_card = 255;

template <std::size_t count>
bool is_one_of(const std::string& name, const std::string_view (&names)[count]) {
    return std::ranges::find(names, name) != std::end(names);
}

bool names_seat(const FieldDescriptor& field) {
    static constexpr std::string_view seats[] = {"zhuangPos",  "discardPos",   "nextDiscardPos", "curQDZPos",
                                                 "nextPlayer", "nextPosition", "lastPosition"};
    // In a room it says which table of the club this is.
    if (field.name() == "position") return !field.containing_type()->FindFieldByName("gameId");
    return is_one_of(field.name(), seats);
}

bool names_card(const FieldDescriptor& field) {
    static constexpr std::string_view cards[] = {"card",      "discard", "fanCard",  "laiCard",
                                                 "laiziCard", "godCard", "cardGrab", "outCanHuCard",
                                                 "key",       "piaoPai"};
    static constexpr std::string_view plain_lists[] = {"winners", "callScoreInfo", "lumpSum"};
    return field.is_repeated() ? !is_one_of(field.name(), plain_lists) : is_one_of(field.name(), cards);
}

bool number_in_bounds(const FieldDescriptor& field, int number) {
    if (names_seat(field)) return is_seat(number);
    // A single card below 0 stands for none; a list has no use for it.
    if (names_card(field)) return number <= largest_card && (number >= 0 || !field.is_repeated());
    return true;
}

bool complain(const FieldDescriptor& field) {
    log_warning("game message: ", field.full_name(), " is out of bounds");
    return false;
}

// The others keep their order: in some answers it is that of the seats.
void remove_entry(Message& message, const FieldDescriptor& field, int at) {
    const auto& all = *message.GetReflection();
    for (; at + 1 < all.FieldSize(message, &field); ++at) all.SwapElements(&message, &field, at, at + 1);
    all.RemoveLast(&message, &field);
}

bool list_in_bounds(Message& message, const FieldDescriptor& field) {
    const auto& all = *message.GetReflection();
    const int size = all.FieldSize(message, &field);
    if (size > longest_list) return false;
    for (int at = size - 1; at >= 0; --at) {
        if (field.cpp_type() == FieldDescriptor::CPPTYPE_INT32) {
            if (!number_in_bounds(field, all.GetRepeatedInt32(message, &field, at))) return false;
        } else if (field.cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
            if (keep_in_bounds(*all.MutableRepeatedMessage(&message, &field, at))) continue;
            if (field.name() != "users") return false;
            remove_entry(message, field, at);
        }
    }
    return field.name() != "users" || all.FieldSize(message, &field) <= largest_table;
}

bool field_in_bounds(Message& message, const FieldDescriptor& field) {
    const auto& all = *message.GetReflection();
    if (field.is_repeated()) return list_in_bounds(message, field);
    if (field.cpp_type() == FieldDescriptor::CPPTYPE_INT32)
        return number_in_bounds(field, all.GetInt32(message, &field));
    return field.cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE ||
           keep_in_bounds(*all.MutableMessage(&message, &field));
}

}  // namespace

bool keep_in_bounds(Message& message) {
    std::vector<const FieldDescriptor*> fields;
    message.GetReflection()->ListFields(message, &fields);
    return std::ranges::all_of(fields, [&](const FieldDescriptor* field) {
        return field_in_bounds(message, *field) || complain(*field);
    });
}

}  // namespace lumora
