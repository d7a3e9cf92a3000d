/*
 * Routes each received stanza by its element name, then runs the action of the request that it
 * answers, if one is pending. Messages are first checked for commands, meaning those without a
 * body that are not archive results. The others become chat messages and update the conversation
 * list. Handlers called on the way may log in again and so reset the pending requests and the
 * list.
 */
#include "chat/ChatImplement.h"
#include "chat/ChatMsgMgr.h"
#include "chat/ChatState.h"
#include "chat/utils/ThreadMgr.h"

namespace Qelt::Chat {
namespace {

// A matching id is not enough: the stanza must also be of the kind that the request expects. For
// example, a message that carries the id of a history request does not complete it.
bool CanAnswer(const XmlElement& stanza, CallbackName request) {
    switch (request) {
        case CallbackName::OnEnterMucRoom:
        case CallbackName::OnLeaveMucRoom: return stanza.name == "presence";
        case CallbackName::OnGetHistoryMessage:
        case CallbackName::OnGetMucRoomMember: return Stanza::IsIqAnswer(stanza);
        case CallbackName::OnChangeMucRoomTitle: return stanza.name == "message";
    }
    return false;
}

/// Returns the pending request that the stanza answers, or `stanzaCallbacks.end()`.
auto RequestAnsweredBy(const XmlElement& stanza) {
    auto& requests = ThisLogin().stanzaCallbacks;
    const auto request = requests.find(stanza.Attribute("id").value_or(""));
    return request != requests.end() && CanAnswer(stanza, request->second.name) ? request : requests.end();
}

bool IsAwaited(const XmlElement& stanza) { return RequestAnsweredBy(stanza) != ThisLogin().stanzaCallbacks.end(); }

}  // namespace

void ChatImplement::Update() {
    // Runs the queued actions before any stanza of this call is dispatched.
    Utils::ThreadMgr::Update();
    ChatMsgMgr::Update();
}

void ChatImplement::OnReceiveStanza(const XmlElement& stanza) {
    // A presence that answers a request goes only to that request's action, below.
    if (stanza.name == "presence" && !IsAwaited(stanza)) OnReceivePresence(stanza);
    if (stanza.name == "message") OnReceiveMessage(stanza);
    if (stanza.name == "iq") OnReceiveIq(stanza);
    InvokeStanzaCallbacks(stanza);
}

void ChatImplement::OnReceiveIq(const XmlElement& iq) {
    // Only requests are refused. An answer is left for `InvokeStanzaCallbacks`.
    if (!Stanza::IsIqAnswer(iq)) Client()->Send(Stanza::Refusal(iq));
}

void ChatImplement::OnReceiveMessage(const XmlElement& message) {
    const int login = gChat->loginCount;
    if (CheckAndHandleCommandMessage(message)) return;
    const bool isArchived = IsHistoryMessage(message);
    const std::optional<ChatMessage> record =
        isArchived ? OnReceiveHistoryMessage(message) : OnReceiveNewMessage(message);
    // The handler may have logged in as another user.
    if (!record || login != gChat->loginCount) return;
    // Only an archive result can be filed under its recipient. A new message is filed under its
    // sender, which for the user's own message in a room is the room's address.
    const bool wasSentByUser = isArchived && IsOwnAddress(record->from);
    UpdateSessionList(*record, /*receivedMessage=*/!wasSentByUser);
}

bool ChatImplement::CheckAndHandleCommandMessage(const XmlElement& message) {
    const bool hasBody = !Stanza::TextOf(message, "body").empty();
    const bool isCommand = !hasBody && !IsHistoryMessage(message);
    if (Stanza::IsError(message)) {
        // A message of the type "error" is either the answer to `ChangeMucRoomTitle`, or a message of the user that the
        // server has returned. `IsAwaited` is true only for the answer.
        if (isCommand && !IsAwaited(message)) OnMessageReturned(message);
        return isCommand;
    }
    const std::string sender = Stanza::Bare(message.Attribute("from").value_or(""));
    // A message with both a subject and a body updates the title and is still handled as a chat
    // message, because `isCommand` is false.
    if (const std::string_view subject = Stanza::TextOf(message, "subject"); !subject.empty()) {
        OnUpdateRoomTitle(sender, subject);
    }
    // Lists the room as a conversation even if nobody has written in it yet.
    if (isCommand && message.Attribute("type") == "groupchat") UpdateSessionList(sender);
    return isCommand;
}

void ChatImplement::InvokeStanzaCallbacks(const XmlElement& stanza) {
    // Also protects the next line, since extracting the end iterator is undefined.
    if (!IsAwaited(stanza)) return;
    // Taken out of the map before it runs, so the action runs once and stays alive even if it
    // leads to a new login that clears the map.
    const auto request = ThisLogin().stanzaCallbacks.extract(RequestAnsweredBy(stanza));
    request.mapped().action(stanza);
}

}  // namespace Qelt::Chat
