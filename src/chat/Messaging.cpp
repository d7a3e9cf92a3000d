/*
 * Translates between the application's payloads and XMPP message stanzas. An outgoing payload
 * becomes JSON in the stanza's body, and the result of the write comes back to the handler on the
 * main thread. An incoming stanza takes the opposite path: its body is parsed into a payload and
 * combined with the sender, receiver and type from its attributes. Both directions produce a
 * ChatMessage whose id links a message to later reports about it.
 */
#include "base/Strings.h"
#include "chat/ChatImplement.h"
#include "chat/ChatState.h"
#include "chat/messages/PayloadHelper.h"
#include "chat/utils/Logger.h"
#include "chat/utils/ThreadMgr.h"
#include "engine/loop/Time.h"

namespace Qelt::Chat {
namespace {

constexpr int64_t kNanosecondsPerTick = 100;

int64_t UtcTicksNow() {
    // One second is 10,000,000 ticks. The division drops what is left below a tick, so 250 ns
    // count as 2 ticks.
    return DateTime::kUnixEpochTicks + Time::CurrentClock().SinceEpoch().count() / kNanosecondsPerTick;
}

/// Escapes the two characters that are valid in JSON but not in XML.
std::string BodyOf(const SharedPayload& payload) {
    const std::string json = ToJson(payload).ToString();
    return Strings::ReplaceAll(Strings::ReplaceAll(json, "\uFFFE", R"(\ufffe)"), "\uFFFF", R"(\uffff)");
}

/// Returns the message without its payload.
ChatMessage EnvelopeOf(const XmlElement& message, int64_t timeStamp) {
    return {.id = message.Attribute("id"),
            .from = ChatImplement::GetBareID(message.Attribute("from")),
            .to = ChatImplement::GetBareID(message.Attribute("to")),
            .messageType = ChatImplement::ConvertMessageType(message.Attribute("type")),
            .timeStamp = timeStamp};
}

}  // namespace

std::string ChatImplement::SendMessage(const std::string& to, MsgType messageType,
                                       const SharedPayloadValue& payloadValue, const OptionalText& meta) {
    const std::string id = Stanza::NewId();
    // Nothing is sent or reported in this case, although the caller still receives an id.
    if (!payloadValue) return id;
    const SharedPayload payload = PayloadHelper::CreatePayload(payloadValue, meta);
    const XmppClient* client = Client();
    const OptionalText from = client ? OptionalText(client->Account().BareAddress()) : std::nullopt;
    const ChatMessage record = CreateChatMessage(id, from, to, payload, messageType, UtcTicksNow(), std::nullopt);

    // Send this message before `UpdateSessionList` calls the handler. The handler may send another message, which must
    // come after this one.
    SendMessageAsync({.name = "message",
                      .attributes = {{"type", ToInternalMessageType(messageType)},
                                     {"id", id},
                                     {"to", to},
                                     {"from", from.value_or("")}},
                      .children = {{.name = "body", .text = BodyOf(payload)}}},
                     record);
    UpdateSessionList(record, /*receivedMessage=*/false);
    return id;
}

// OnSendMessageComplete means that the stanza was written to the link, not that anyone received
// it. If the server returns the message later, OnSendMessageFailed follows for the same id. The
// record is captured by copy because the report can run after this call has ended.
void ChatImplement::SendMessageAsync(XmlElement stanza, const ChatMessage& chatMessage) {
    const auto report = [chatMessage](bool written) {
        Utils::ThreadMgr::RunInMainThread([chatMessage, written] {
            if (written) return Raise(&IChatClientHandler::OnSendMessageComplete, chatMessage);
            Raise(&IChatClientHandler::OnSendMessageFailed, chatMessage, "the link to the chat server is down");
        });
    };
    // Without a client, the failure takes the same queued path as a failed write, so the handler
    // is not called from within SendMessage.
    const auto& client = gChat->xmppClient;
    if (client)
        client->Send(std::move(stanza), report);
    else
        report(false);
}

ChatMessage ChatImplement::CreateChatMessage(const OptionalText& messageID, const OptionalText& from,
                                             const OptionalText& to, const SharedPayload& payload, MsgType messageType,
                                             int64_t timeStamp, const OptionalText& historyId) {
    // A missing id and an empty one are treated alike. The dereference is reached only when the id
    // has text.
    const std::string id = messageID.value_or("").empty() ? Stanza::NewId() : *messageID;
    return {id, from, to, payload, messageType, timeStamp, historyId};
}

// Returns nothing if the body is not JSON or does not fit a payload. The envelope is built last,
// so an unknown type is logged only for a readable message.
std::optional<ChatMessage> ChatImplement::ReadMessage(const XmlElement& message, int64_t timeStamp) {
    const Result<Json> body = Json::Parse(Stanza::TextOf(message, "body"));
    if (!body) return std::nullopt;
    const Result<SharedPayload> payload = FromJson<SharedPayload>(*body);
    if (!payload) return std::nullopt;
    ChatMessage record = EnvelopeOf(message, timeStamp);
    record.payload = *payload;
    return record;
}

std::optional<ChatMessage> ChatImplement::OnReceiveNewMessage(const XmlElement& message) {
    // The time is that of arrival on this machine, not the time of sending.
    std::optional<ChatMessage> record = ReadMessage(message, UtcTicksNow());
    if (!record) return std::nullopt;
    // A returned message can still contain its body. It must be reported as a failed message, not
    // as a new one from the other side.
    if (Stanza::IsError(message)) {
        Raise(&IChatClientHandler::OnSendMessageFailed, *record, Stanza::ErrorText(message));
    } else {
        Raise(&IChatClientHandler::OnReceiveMessage, *record);
    }
    return record;
}

void ChatImplement::OnMessageReturned(const XmlElement& message) {
    // The report has no payload. Its type and addresses are those of the error stanza, so `from`
    // is normally the address that the message was sent to.
    Raise(&IChatClientHandler::OnSendMessageFailed, EnvelopeOf(message, UtcTicksNow()), Stanza::ErrorText(message));
}

std::string ChatImplement::ToInternalMessageType(MsgType messageType) {
    return messageType == MsgType::PeerToPeer ? "chat" : "groupchat";
}

MsgType ChatImplement::ConvertMessageType(const OptionalText& type) {
    if (type == "chat") return MsgType::PeerToPeer;
    if (type == "groupchat") return MsgType::PeerToGroup;
    if (type == "error") return MsgType::Error;
    // A missing type is logged as "Normal", which is also how XMPP treats it. Unknown types get
    // the same text.
    Logger::LogError(Format("未定义此消息类型的转换类型!{0}", type == "headline" ? "Headline" : "Normal"));
    return MsgType::Invalid;
}

int ChatImplement::ToInternalMsgBodyType(MsgBodyType bodyType) {
    // Relies on the order of the enum. A new body type must stand between Text and Video, or it is
    // converted to Invalid.
    const bool isKnown = bodyType >= MsgBodyType::Text && bodyType <= MsgBodyType::Video;
    return static_cast<int>(isKnown ? bodyType : MsgBodyType::Invalid);
}

// OnReceivePresence compares the result with the full address to find out whether there was a
// resource, so an address without one must come back unchanged.
OptionalText ChatImplement::GetBareID(const OptionalText& jid) { return jid ? Stanza::Bare(*jid) : jid; }

}  // namespace Qelt::Chat
