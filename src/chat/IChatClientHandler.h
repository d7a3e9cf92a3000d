#pragma once

#include "chat/messages/ChatMessage.h"
#include "chat/stanzas/MucExtensions.h"

namespace Qelt::Chat {

/// The callbacks of the chat, implemented by the application. They are called on the main thread, by
/// `ChatClient::Update` or by the function that has changed a conversation. They may call any function of the chat.
/// `errorMsg` is empty on success, and may be empty after a failure.
class IChatClientHandler {
public:
    virtual ~IChatClientHandler() = default;

    /// Called after each attempt to connect, including reconnections.
    virtual void OnLogin(bool success, const std::string& errorMsg) = 0;
    /// Called instead of `OnLogin` after an attempt to connect with `ChatImplement::Connect(true)`. The chat itself
    /// always calls `Connect(false)`, even to reconnect.
    virtual void OnReLogin(bool success, const std::string& errorMsg) = 0;
    /// Called when the connection was lost. The chat tries to reconnect automatically.
    virtual void OnDisconnect() = 0;

    /// Called if the message could not be sent, or if the server returned the message. For a returned message,
    /// `OnSendMessageComplete` is called too, and `message` may have no payload. `message.id` is the id from
    /// `SendMessage`.
    virtual void OnSendMessageFailed(const ChatMessage& message, const OptionalText& errorMsg) = 0;
    /// Called when the message has been written to the socket.
    virtual void OnSendMessageComplete(const ChatMessage& message) = 0;
    /// Also called for the user's own messages in a room.
    virtual void OnReceiveMessage(const ChatMessage& message) = 0;

    virtual void OnEnterMucRoom(const std::string& roomID, bool success, const OptionalText& errorMsg) = 0;
    /// Called with the result of an automatic request to enter a room again. The chat sends this request after a
    /// reconnection, and when another user leaves a room or goes offline.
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
