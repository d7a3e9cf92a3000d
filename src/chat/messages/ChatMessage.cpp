/*
 * Maps a chat message to and from JSON and describes it as text. Describe supplies the field list
 * that both directions of the codec share. The system flag is not stored but computed from the
 * sender and the configuration.
 */
#include "chat/messages/ChatMessage.h"

#include "base/Format.h"
#include "core/BuildConfig.h"

namespace Qelt::Chat {
namespace {

const ConfigKey<std::string> kSystemSender("chat_system_sender");

}  // namespace

void ChatMessage::Describe(Fields& fields) {
    fields.Field("id", &ChatMessage::id);
    fields.Field("from", &ChatMessage::from);
    fields.Field("to", &ChatMessage::to);
    fields.Field("payload", &ChatMessage::payload);
    fields.Field("messageType", &ChatMessage::messageType);
    fields.Field("timeStamp", &ChatMessage::timeStamp);
    fields.Field("historyId", &ChatMessage::historyId);
}

bool ChatMessage::isSystem() const {
    const std::string systemSender = kSystemSender.Get();
    // Without the first test, an empty setting would make a message with an empty sender a system
    // message. A missing sender never matches.
    return !systemSender.empty() && from == systemSender;
}

std::string ChatMessage::ToString() const {
    // The payload appears only as a fixed word, so its content stays out of the text.
    return Format(
        "ChatMessage: from = {0}; to = {1}; messageType = {2}; payload = {3}; timeStamp = {4}; historyId = {5}",
        from.value_or(""), to.value_or(""), messageType, payload ? "Qelt.Chat.Payload" : "", DateTime{timeStamp},
        historyId.value_or(""));
}

}  // namespace Qelt::Chat

void FieldCodec<Qelt::Chat::ChatMessage>::Read(Qelt::Chat::ChatMessage& message, const Json& json,
                                               FieldReader& reader) {
    RecordJson::Read(FieldsOf<Qelt::Chat::ChatMessage>(), &message, json, reader);
}

Json FieldCodec<Qelt::Chat::ChatMessage>::Write(const Qelt::Chat::ChatMessage& message) {
    Json json = FieldsOf<Qelt::Chat::ChatMessage>().Write(&message);
    json.Set("isSystem", message.isSystem());
    return json;
}
