// Table messages as protocol buffers, by reflection: one converter for all three schemas.
#include "core/games/game_switch.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "session/messages/game_schemas.h"
#include "session/messages/table_chat.h"
#include "stand_in/table/wire.h"

namespace lumora {

using google::protobuf::EnumDescriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using nlohmann::json;

namespace {

// Prototypes from which New() makes empty messages. Both are null for a game without a schema, and
// the callers test for that before they use them.
struct envelopes {
    const Message* request = nullptr;
    const Message* response = nullptr;
};

template <class Schema>
envelopes envelopes_in() {
    return {&Schema::Request::default_instance(), &Schema::Response::default_instance()};
}

envelopes envelopes_of(int game_id) {
    const std::string folder = game_folder_of(game_id);
    if (folder == "10000100") return envelopes_in<mahjong_schema>();
    if (folder == "20000040") return envelopes_in<doudizhu_schema>();
    if (folder == "20000200") return envelopes_in<chudadi_schema>();
    return {};
}

// ---- names

struct spelling {
    std::string_view mahjong, cards;
};

// The left names are those the table code uses, the right ones their equivalents in a schema that
// spells them differently. Two left names share WAITING_RESPONSE, so the way back from it would
// give the first of them.
constexpr spelling spellings[] = {
    {"APPLY_DISMISS", "APPLY_DISMISS_TABLE"},         {"SEND_APPLY_DISMISS", "SEND_APPLY_DISMISS_TABLE"},
    {"AGREE_DISMISS", "AGREE_DISMISS_TABLE"},         {"SEND_AGREE_DISMISS", "SEND_AGREE_DISMISS_TABLE"},
    {"SEND_ROUND_RECORD", "SEND_PUSH_ROUND_RESULT"},  {"SEND_AUTO_STATE", "SEND_CANCEL_AUTO"},
    {"SEND_REMAIN_TIME", "SEND_PUSH_REMAINTIME"},     {"SEND_RECONNECT_QUIT", "PUSH_RECONNECT_DATA"},
    {"TABLE_NO_POSITION_ERROR", "TABLE_NO_POSITION"}, {"NOT_IN_TABLE_ERROR", "NOT_IN_TABLE"},
    {"USER_REARY_ERROR", "USER_READY_ERROR"},         {"USER_AUTO_STATE_ERROR", "USER_NOTAUTO_ERROR"},
    {"DISMISS_TABLE_ERROR", "WAITING_RESPONSE"},      {"AGREE_DISMISS_TABLE_ERROR", "WAITING_RESPONSE"},
};

// The schema's own spelling wins; the table of spellings is asked only when the name is not found.
// A name that fails both ways throws, so a misspelt command or error can't go out under a wrong
// number.
const auto& value_named(const EnumDescriptor& values, const std::string& name) {
    const auto* found = values.FindValueByName(name);
    const auto other = std::ranges::find(spellings, name, &spelling::mahjong);
    if (!found && other != std::end(spellings)) found = values.FindValueByName(std::string(other->cards));
    if (!found) throw std::logic_error(values.full_name() + " has no " + name);
    return *found;
}

// The way back for what the client sends: APPLY_DISMISS_TABLE becomes APPLY_DISMISS, and a name
// that isn't in the right column stays as it is.
std::string common_name(const std::string& name) {
    const auto other = std::ranges::find(spellings, name, &spelling::cards);
    return other == std::end(spellings) ? name : std::string(other->mahjong);
}

// SEND_USER_READY travels in sendUserReadyResponse. Null for a bare command.
const FieldDescriptor* body_field(const Message& response, std::string cmd) {
    if (cmd == "SEND_PAI_DRAW") cmd = "SEND_DRAW_CARDS";
    // Only the last word goes: AGREE_DISMISS_TABLE becomes AGREE_DISMISS, then agreedismiss, and
    // is looked up first as agreedismissresponse and then as agreedismiss.
    if (cmd.ends_with("_DISMISS_TABLE")) cmd.resize(cmd.rfind('_'));
    std::erase(cmd, '_');
    for (char& letter : cmd) letter = char(std::tolower(letter));
    const auto& fields = *response.GetDescriptor();
    const auto* field = fields.FindFieldByLowercaseName(cmd + "response");
    return field ? field : fields.FindFieldByLowercaseName(cmd);
}

// ---- values

void fill(Message& message, const json& fields);

// Sets a single field or appends one entry to a repeated one, so fill() calls it once for each
// entry of a list. Messages go back into fill(), which lets the two walk nested JSON to any depth.
void put(Message& to, const FieldDescriptor* field, const json& value) {
    const auto& all = *to.GetReflection();
    const bool adds = field->is_repeated();
    // Lets a JSON true or false go into a number field as 1 or 0, and a number into a bool field;
    // get<std::int64_t>() alone would throw on a boolean.
    const auto whole = [&] { return value.is_boolean() ? value.get<bool>() : value.get<std::int64_t>(); };
    switch (field->cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
            return fill(adds ? *all.AddMessage(&to, field) : *all.MutableMessage(&to, field), value);
        case FieldDescriptor::CPPTYPE_STRING: {
            // A value that isn't a string goes in as its JSON text, so 12 becomes "12" and an
            // object becomes its serialized form.
            const std::string text = value.is_string() ? value.get<std::string>() : value.dump();
            if (adds) return all.AddString(&to, field, text);
            return all.SetString(&to, field, text);
        }
        case FieldDescriptor::CPPTYPE_ENUM:
            if (adds) return all.AddEnumValue(&to, field, int(whole()));
            return all.SetEnumValue(&to, field, int(whole()));
        case FieldDescriptor::CPPTYPE_INT32:
            if (adds) return all.AddInt32(&to, field, int(whole()));
            return all.SetInt32(&to, field, int(whole()));
        case FieldDescriptor::CPPTYPE_BOOL: return all.SetBool(&to, field, whole() != 0);
        default: return all.SetInt64(&to, field, whole());
    }
}

void fill(Message& message, const json& fields) {
    for (const auto& [name, value] : fields.items()) {
        const auto* field = message.GetDescriptor()->FindFieldByName(name);
        // Names that the schema lacks are passed over, so a body may hold more than one game's
        // messages can carry. A null leaves the field unset.
        if (!field || value.is_null()) continue;
        if (!field->is_repeated())
            put(message, field, value);
        else
            for (const json& entry : value) put(message, field, entry);
    }
}

// ListFields() gives only the fields that are present, and of the repeated ones those with
// entries. The result is a separate list, so a caller may clear fields while it walks through it.
std::vector<const FieldDescriptor*> fields_set_in(const Message& message) {
    std::vector<const FieldDescriptor*> fields;
    message.GetReflection()->ListFields(message, &fields);
    return fields;
}

// Requests hold texts, switches, numbers and lists of cards.
json read_request(const Message& body) {
    const auto& all = *body.GetReflection();
    json read = json::object();
    for (const auto* field : fields_set_in(body)) {
        // Starts as null; the first push_back() below turns it into an array.
        json& value = read[field->name()];
        if (field->is_repeated())
            for (int at = 0; at < all.FieldSize(body, field); ++at)
                value.push_back(all.GetRepeatedInt32(body, field, at));
        else if (field->cpp_type() == FieldDescriptor::CPPTYPE_STRING)
            value = all.GetString(body, field);
        else if (field->cpp_type() == FieldDescriptor::CPPTYPE_BOOL)
            value = all.GetBool(body, field);
        else
            value = all.GetInt32(body, field);
    }
    return read;
}

void clear_defaults(Message& message);

// Changes the message as it asks: a nested message is cleared of its own defaults first and counts
// as default if nothing is left to serialize. One that holds only zeros and empty texts therefore
// goes as a whole.
bool holds_default(Message& message, const FieldDescriptor* field) {
    const auto& all = *message.GetReflection();
    switch (field->cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
            clear_defaults(*all.MutableMessage(&message, field));
            return all.GetMessage(message, field).ByteSizeLong() == 0;
        case FieldDescriptor::CPPTYPE_STRING: return all.GetString(message, field).empty();
        case FieldDescriptor::CPPTYPE_ENUM: return all.GetEnumValue(message, field) == 0;
        case FieldDescriptor::CPPTYPE_INT32: return all.GetInt32(message, field) == 0;
        case FieldDescriptor::CPPTYPE_BOOL: return !all.GetBool(message, field);
        default: return all.GetInt64(message, field) == 0;
    }
}

// The entries of a list keep their places.
void clear_defaults(Message& message) {
    const auto& all = *message.GetReflection();
    for (const auto* field : fields_set_in(message)) {
        if (!field->is_repeated()) {
            // Only single fields are removed. In a list of numbers a 0 is an entry like the
            // others, and dropping it would shift those behind it.
            if (holds_default(message, field)) all.ClearField(&message, field);
        } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
            for (int at = 0; at < all.FieldSize(message, field); ++at)
                clear_defaults(*all.MutableRepeatedMessage(&message, field, at));
        }
    }
}

json in_envelope(const json& chat) {
    // A voice record needs "len" for the length of its clip and names the speaker in "userId"; the
    // other kinds carry the speaker's id in "len".
    const bool is_clip = read_int(chat, "msgcode") == chat_kind::voice;
    return {{"userId", read_int(chat, is_clip ? "userId" : "len")}, {"content", chat}};
}

}  // namespace

// Gives an empty string for a game without a schema, and also when none of the fields is set.
std::string response_bytes(int game_id, const json& fields) {
    const Message* kind = envelopes_of(game_id).response;
    if (!kind) return "";
    const std::unique_ptr<Message> response(kind->New());
    fill(*response, fields);
    return response->SerializeAsString();
}

// The command's number is looked up in the request schema, even for a response. An error takes the
// place of the body: when message.error is set, the body isn't sent.
std::string to_binary(int game_id, const table_message& message) {
    const auto [request, response] = envelopes_of(game_id);
    if (!response) return "";
    const auto& cmd = value_named(*request->GetDescriptor()->FindEnumTypeByName("Command"), message.cmd);
    // A bare message goes without its command, but the name must still be known to the schema,
    // since value_named() has run by now.
    json fields = message.is_bare ? json::object() : json{{"cmd", cmd.number()}};
    // An error may be given as a number in text, which is sent as it is, or by its name in the
    // schema's Error enum.
    if (const auto number = parse_number<int>(message.error))
        fields["error"] = *number;
    else if (!message.error.empty())
        fields["error"] =
            value_named(*response->GetDescriptor()->FindEnumTypeByName("Error"), message.error).number();
    else if (const auto* field = body_field(*response, cmd.name()))
        fields[field->name()] = message.cmd == "SEND_MESSAGE" ? in_envelope(message.body) : message.body;
    return response_bytes(game_id, fields);
}

// Parses and serializes again without the single fields that hold 0, false or an empty text, so
// the client has to supply these defaults itself. Bytes of a game without a schema come back
// unchanged.
std::string without_defaults(int game_id, const std::string& bytes) {
    const Message* kind = envelopes_of(game_id).response;
    if (!kind) return bytes;
    const std::unique_ptr<Message> response(kind->New());
    response->ParseFromString(bytes);
    clear_defaults(*response);
    return response->SerializeAsString();
}

// Gives nothing for a game without a schema or for bytes that don't parse. Otherwise the command
// gets its common name, and the field set beside it becomes the body; if there were several, the
// last would count.
std::optional<table_message> from_binary(int game_id, const std::string& bytes) {
    const Message* kind = envelopes_of(game_id).request;
    if (!kind) return {};
    const std::unique_ptr<Message> request(kind->New());
    if (!request->ParseFromString(bytes)) return {};
    const auto& all = *request->GetReflection();
    table_message message;
    for (const auto* field : fields_set_in(*request))
        if (field->name() == "cmd")
            message.cmd = common_name(all.GetEnum(*request, field)->name());
        else
            message.body = read_request(all.GetMessage(*request, field));
    // Chat travels as JSON text within "content", the reverse of in_envelope(). It is unpacked
    // here so that the table sees the same record as from a text frame; text that yields no JSON
    // becomes an empty object.
    if (message.cmd == "MESSAGE")
        message.body = parse_json(read_text(message.body, "content"), "chat").value_or(json::object());
    return message;
}

}  // namespace lumora
