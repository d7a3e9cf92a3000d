#pragma once

#include <set>

#include "base/Immortal.h"
#include "chat/IChatClientHandler.h"
#include "chat/connection/XmppClient.h"
#include "chat/messages/SessionFile.h"

// What the sources of `ChatImplement` share. A host has no use for it.

namespace Qelt::Chat {

enum class CallbackName {
    OnEnterMucRoom = 1,
    OnGetHistoryMessage,
    OnLeaveMucRoom,
    OnGetMucRoomMember,
    OnChangeMucRoomTitle
};

/// What is to be done with the answer to a request.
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

/// What the next login forgets.
struct LoginState {
    std::map<std::string, StanzaCallback> stanzaCallbacks;  ///< By stanza id.
    std::map<std::string, ArchiveQuery> allHistoryMessage;  ///< The queries in flight, by query id.
    std::map<std::string, std::string> roomTitles;
    RoomPasswords roomPasswords;  ///< The first that the host gave for each room.
    RoomPasswords enteredRooms;   ///< The rooms the user is in, with what opened them. A new connection enters them.
    std::set<std::string, Stanza::AddressOrder> leftRooms;  ///< Left or destroyed: only the host enters them again.
    SessionList sessionList;
    std::unique_ptr<SessionFile> sessionFile;
};

/// It belongs to the host's thread. Others read only the first two, which change under the connection's lock.
struct ChatState {
    std::shared_ptr<XmppClient> xmppClient;
    int loginCount = 0;

    std::string savePath;
    int queryIDCounter = -1;
    LoginState login;
};

inline Immortal<ChatState> gChat;
inline LoginState& ThisLogin() { return gChat->login; }

/// Null before the first login, which is logged.
XmppClient* Client();
bool IsOwnAddress(const OptionalText& address);
/// Gives the id that the request must carry.
std::string ExpectAnswer(CallbackName name, std::function<void(const XmlElement& answer)> action);
/// Runs the action in the next `Update`, unless another login comes first. Called under the connection's lock.
void QueueForThisLogin(std::function<void()> action);

/// Calls the host's handler, if there is one. It may do anything, even log in anew.
template <class Method, class... Arguments>
void Raise(Method IChatClientHandler::*callback, const Arguments&... arguments) {
    if (const auto handler = GlobalValues::chatClientHandler()) (*handler.*callback)(arguments...);
}

}  // namespace Qelt::Chat
