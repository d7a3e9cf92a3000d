#pragma once

#include <set>

#include "base/Immortal.h"
#include "chat/IChatClientHandler.h"
#include "chat/connection/XmppClient.h"
#include "chat/messages/SessionFile.h"

// State and helpers of `ChatImplement`. Use them only inside the chat.

namespace Qelt::Chat {

enum class CallbackName {
    OnEnterMucRoom = 1,
    OnGetHistoryMessage,
    OnLeaveMucRoom,
    OnGetMucRoomMember,
    OnChangeMucRoomTitle
};

struct StanzaCallback {
    CallbackName name;
    std::function<void(const XmlElement& answer)> action;
};

struct ArchiveQuery {
    std::string with;
    int count = 0;
    std::vector<ChatMessage> messages;
};

using RoomPasswords = std::map<std::string, OptionalText, Stanza::AddressOrder>;

/// The state that a new login resets.
struct LoginState {
    std::map<std::string, StanzaCallback> stanzaCallbacks;  ///< By stanza id.
    std::map<std::string, ArchiveQuery> allHistoryMessage;  ///< The queries in flight, by query id.
    std::map<std::string, std::string> roomTitles;
    RoomPasswords roomPasswords;  ///< The first password passed to `EnterMucRoom` for each room.
    RoomPasswords enteredRooms;   ///< The rooms to enter again after a reconnection, with their passwords.
    std::set<std::string, Stanza::AddressOrder> leftRooms;  ///< Left or destroyed. The chat does not re-enter them.
    SessionList sessionList;
    std::unique_ptr<SessionFile> sessionFile;
};

/// Used by the main thread. Other threads read only `xmppClient` and `loginCount`, while they hold the lock of
/// `LockConnection`.
struct ChatState {
    std::shared_ptr<XmppClient> xmppClient;
    int loginCount = 0;

    std::string savePath;
    int queryIDCounter = -1;
    LoginState login;
};

inline Immortal<ChatState> gChat;
inline LoginState& ThisLogin() { return gChat->login; }

/// Returns null and logs an error before the first login.
XmppClient* Client();
bool IsOwnAddress(const OptionalText& address);
/// Registers `action` for the answer to a request. Returns the id for the request's stanza.
std::string ExpectAnswer(CallbackName name, std::function<void(const XmlElement& answer)> action);
/// Runs the action in the next `Update`, unless another login comes first. The caller must hold the lock of
/// `LockConnection`.
void QueueForThisLogin(std::function<void()> action);

/// Calls a function of the application's handler, if there is one. The handler may call any function of the chat, even
/// `Login`.
template <class Method, class... Arguments>
void Raise(Method IChatClientHandler::*callback, const Arguments&... arguments) {
    if (const auto handler = GlobalValues::chatClientHandler()) (*handler.*callback)(arguments...);
}

}  // namespace Qelt::Chat
