#pragma once

#include "chat/ChatImplement.h"
#include "chat/messages/PayloadHelper.h"

namespace Qelt::Chat {

/// An XMPP client for one user: direct messages, rooms, the archive, and a conversation list that is saved in a file.
///
///     ChatClient chat(handler, saveFolder, /*enableChatInternalLog=*/false, /*autoReconnect=*/true);
///     chat.Login("one@chat.test", password, "127.0.0.1", 5222);
///     chat.SendMessage("two@chat.test", MsgType::PeerToPeer, chat.CreateTextPayloadValue("Hello", {}), {});
///     chat.Update();  // once per frame: calls the handler
///
/// All instances share one state, and one thread must make all calls. `Application::Quitting` disconnects the chat.
class ChatClient : public PayloadHelper {
public:
    /// The handler may be null.
    ChatClient(std::shared_ptr<IChatClientHandler> handler, std::string savePath, bool enableChatInternalLog,
               bool autoReconnect) {
        ChatImplement::Init(std::move(handler), std::move(savePath), enableChatInternalLog, autoReconnect);
    }

    /// Disconnects the previous user, reads the new user's conversation list and begins to connect. If an argument is
    /// null or `userID` is not "name@domain", only logs an error.
    void Login(const OptionalText& userID, const OptionalText& password, const OptionalText& serverUrl,
               int serverPort) {
        ChatImplement::Login(userID, password, serverUrl, serverPort);
    }
    /// Calls the handler for received messages and for the results of requests. Handles a limited number of received
    /// stanzas per call. If the handler throws, `Update` does too, and the next call continues with the rest.
    void Update() { ChatImplement::Update(); }
    void SetInternalLogEnable(bool enable) { ChatImplement::SetInternalLogEnable(enable); }
    bool IsOnline() const { return ChatImplement::IsOnline(); }

    /// Returns the message's id. Sends nothing if `payloadValue` is null. `to` is a user for the type `PeerToPeer` and
    /// a room for the other types.
    std::string SendMessage(const std::string& to, MsgType messageType, const SharedPayloadValue& payloadValue,
                            const OptionalText& meta) {
        return ChatImplement::SendMessage(to, messageType, payloadValue, meta);
    }
    /// Creates a new id if `messageID` is empty.
    ChatMessage CreateChatMessage(const OptionalText& messageID, const OptionalText& from, const OptionalText& to,
                                  const SharedPayload& payload, MsgType messageType, int64_t timeStamp,
                                  const OptionalText& historyId) const {
        return ChatImplement::CreateChatMessage(messageID, from, to, payload, messageType, timeStamp, historyId);
    }

    // Requests have no time-out. If there is no connection or no answer, the handler is never called.

    /// The nickname in the room is the user's name.
    void EnterMucRoom(const std::string& roomID, const OptionalText& password) {
        ChatImplement::EnterMucRoom(roomID, password, /*autoReEnter=*/false);
    }
    void LeaveMucRoom(const std::string& roomID) { ChatImplement::LeaveMucRoom(roomID); }
    void GetMucRoomMember(const std::string& roomID) { ChatImplement::GetMucRoomMember(roomID); }
    /// Requests up to `count` messages before or after a time (UTC). `with` is the address of the archive: a room, or
    /// the user's own address.
    void GetHistoryMessageByTimeStamp(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count) {
        ChatImplement::GetHistoryMessage(with, timeStamp, afterTimeStamp, count);
    }

    /// Returns the conversation list, or null before the first login. The pointer stays valid, but other calls may
    /// change the list.
    const SessionList* GetSessionList() const { return ChatImplement::GetSessionList(); }

    // The next three functions ignore unknown ids.

    void UpdateMetaInSessionInfo(const SessionMetas& sessionsToUpdate) {
        ChatImplement::UpdateMetaInSessionInfo(sessionsToUpdate);
    }
    void ClearLatestMessageInSession(const std::vector<std::string>& sessionIDs) {
        ChatImplement::ClearLatestMessageInSession(sessionIDs);
    }
    void DeleteSession(const std::vector<std::string>& sessionIDs) { ChatImplement::DeleteSession(sessionIDs); }
};

}  // namespace Qelt::Chat
