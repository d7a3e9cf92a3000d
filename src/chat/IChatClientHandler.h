#pragma once

#include "chat/messages/ChatMessage.h"
#include "chat/stanzas/MucExtensions.h"

namespace Qelt::Chat {

/// The host's callbacks. They run on the host's thread, inside `Update` or inside the operation that changed a
/// conversation, and may call any operation. `errorMsg` is empty on success, and on failure if the server gave no text.
class IChatClientHandler {
public:
    virtual ~IChatClientHandler() = default;

    /// Called after each connect, including reconnections.
    virtual void OnLogin(bool success, const std::string& errorMsg) = 0;
    /// Called instead of `OnLogin` after `ChatImplement::Connect(true)`. The chat itself never makes that call.
    virtual void OnReLogin(bool success, const std::string& errorMsg) = 0;
    /// The connection is lost. The chat reconnects after this callback.
    virtual void OnDisconnect() = 0;

    /// Called if there was no connection, or if the server returned the message. A returned message mostly has no
    /// payload, and `OnSendMessageComplete` was called before. `message.id` is the id from `SendMessage`.
    virtual void OnSendMessageFailed(const ChatMessage& message, const OptionalText& errorMsg) = 0;
    /// Called when the message has been written to the socket.
    virtual void OnSendMessageComplete(const ChatMessage& message) = 0;
    /// Also called for the user's own messages in a room.
    virtual void OnReceiveMessage(const ChatMessage& message) = 0;

    virtual void OnEnterMucRoom(const std::string& roomID, bool success, const OptionalText& errorMsg) = 0;
    /// Called after the chat entered a room again. It does so after a reconnection, and when a member leaves the room.
    virtual void OnReEnterMucRoom(const std::string& roomID, bool success, const OptionalText& errorMsg) = 0;
    virtual void OnLeaveMucRoom(const std::string& roomID, bool success, const std::string& errorMsg) = 0;
    virtual void OnGetMucRoomMember(const std::string& roomID,
                                    const std::optional<std::vector<MucRoomMemberInfo>>& memberInfo, bool success,
                                    const std::string& errorMsg) = 0;

    virtual void OnHistoryMessage(const std::string& with, const std::vector<ChatMessage>& messageList, bool success,
                                  const std::string& errorMsg) = 0;

    /// Called when these conversations have changed.
    virtual void OnSessionUpdate(const std::vector<std::string>& sessionIDs) = 0;
    /// Called when a conversation was added or deleted.
    virtual void OnSessionListUpdate() = 0;
};

struct GlobalValues {
    /// May be null.
    static std::shared_ptr<IChatClientHandler>& chatClientHandler();
};

}  // namespace Qelt::Chat
