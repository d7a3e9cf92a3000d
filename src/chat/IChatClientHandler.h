#pragma once

#include "chat/messages/ChatMessage.h"
#include "chat/stanzas/MucExtensions.h"

namespace Qelt::Chat {

/// What the host hears, always on its own thread: inside `Update`, or inside the operation that changed a conversation.
/// It may call any operation from there. On success the error text is empty; on failure a server may give none.
class IChatClientHandler {
public:
    virtual ~IChatClientHandler() = default;

    /// The end of each connect, also of those after a loss.
    virtual void OnLogin(bool success, const std::string& errorMsg) = 0;
    /// In place of `OnLogin` for `ChatImplement::Connect(true)`, which the chat itself never calls.
    virtual void OnReLogin(bool success, const std::string& errorMsg) = 0;
    /// The server has fallen silent. A connect follows.
    virtual void OnDisconnect() = 0;

    /// The link was down, or the server has returned the message, mostly without its payload and after
    /// `OnSendMessageComplete`. The id is the one that `SendMessage` gave.
    virtual void OnSendMessageFailed(const ChatMessage& message, const OptionalText& errorMsg) = 0;
    /// The message has been written to the socket.
    virtual void OnSendMessageComplete(const ChatMessage& message) = 0;
    /// A room also sends the user's own messages back.
    virtual void OnReceiveMessage(const ChatMessage& message) = 0;

    virtual void OnEnterMucRoom(const std::string& roomID, bool success, const OptionalText& errorMsg) = 0;
    /// After a loss the chat enters the rooms in which the user was. It also enters one again whenever somebody leaves.
    virtual void OnReEnterMucRoom(const std::string& roomID, bool success, const OptionalText& errorMsg) = 0;
    virtual void OnLeaveMucRoom(const std::string& roomID, bool success, const std::string& errorMsg) = 0;
    virtual void OnGetMucRoomMember(const std::string& roomID,
                                    const std::optional<std::vector<MucRoomMemberInfo>>& memberInfo, bool success,
                                    const std::string& errorMsg) = 0;

    virtual void OnHistoryMessage(const std::string& with, const std::vector<ChatMessage>& messageList, bool success,
                                  const std::string& errorMsg) = 0;

    /// These conversations have changed.
    virtual void OnSessionUpdate(const std::vector<std::string>& sessionIDs) = 0;
    /// A conversation was added or deleted.
    virtual void OnSessionListUpdate() = 0;
};

struct GlobalValues {
    /// May be null.
    static std::shared_ptr<IChatClientHandler>& chatClientHandler();
};

}  // namespace Qelt::Chat
