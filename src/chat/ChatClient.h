#pragma once

#include "chat/ChatImplement.h"
#include "chat/messages/PayloadHelper.h"

namespace Qelt::Chat {

/// An XMPP client for one user: direct messages, rooms, the archive, and a conversation list that outlasts the program.
///
///     ChatClient chat(handler, saveFolder, /*enableChatInternalLog=*/false, /*autoReconnect=*/true);
///     chat.Login("one@chat.test", password, "127.0.0.1", 5222);
///     chat.SendMessage("two@chat.test", MsgType::PeerToPeer, chat.CreateTextPayloadValue("Hello", {}), {});
///     chat.Update();  // once a frame: the handler hears what has happened
///
/// There is one chat in a process, and one thread calls it. It ends with `Application::Quitting`. It makes payloads
/// and their values as `PayloadHelper` does.
class ChatClient : public PayloadHelper {
public:
    /// The handler may be null.
    ChatClient(std::shared_ptr<IChatClientHandler> handler, std::string savePath, bool enableChatInternalLog,
               bool autoReconnect) {
        ChatImplement::Init(std::move(handler), std::move(savePath), enableChatInternalLog, autoReconnect);
    }

    /// Ends an earlier login, reads the user's conversation list and begins to connect. Data that is missing, or an id
    /// that is not "name@domain", is only logged.
    void Login(const OptionalText& userID, const OptionalText& password, const OptionalText& serverUrl,
               int serverPort) {
        ChatImplement::Login(userID, password, serverUrl, serverPort);
    }
    /// Never waits. What the handler throws comes out here, and the rest waits for the next call.
    void Update() { ChatImplement::Update(); }
    void SetInternalLogEnable(bool enable) { ChatImplement::SetInternalLogEnable(enable); }
    bool IsOnline() const { return ChatImplement::IsOnline(); }

    /// Gives the message's id. Without a value nothing is sent. Any type but `PeerToPeer` is sent as to a room.
    std::string SendMessage(const std::string& to, MsgType messageType, const SharedPayloadValue& payloadValue,
                            const OptionalText& meta) {
        return ChatImplement::SendMessage(to, messageType, payloadValue, meta);
    }
    /// Without an id it gets a new one.
    ChatMessage CreateChatMessage(const OptionalText& messageID, const OptionalText& from, const OptionalText& to,
                                  const SharedPayload& payload, MsgType messageType, int64_t timeStamp,
                                  const OptionalText& historyId) const {
        return ChatImplement::CreateChatMessage(messageID, from, to, payload, messageType, timeStamp, historyId);
    }

    // A request has no time limit: of one that is never answered, or made while the link is down, nothing is heard.

    /// The user's name is the nickname.
    void EnterMucRoom(const std::string& roomID, const OptionalText& password) {
        ChatImplement::EnterMucRoom(roomID, password, /*autoReEnter=*/false);
    }
    void LeaveMucRoom(const std::string& roomID) { ChatImplement::LeaveMucRoom(roomID); }
    void GetMucRoomMember(const std::string& roomID) { ChatImplement::GetMucRoomMember(roomID); }
    /// Asks the archive of a room, or the user's own, for the `count` messages next to a time in UTC.
    void GetHistoryMessageByTimeStamp(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count) {
        ChatImplement::GetHistoryMessage(with, timeStamp, afterTimeStamp, count);
    }

    /// The living list itself; null before the first login.
    const SessionList* GetSessionList() const { return ChatImplement::GetSessionList(); }
    // These skip ids that name no conversation.
    void UpdateMetaInSessionInfo(const SessionMetas& sessionsToUpdate) {
        ChatImplement::UpdateMetaInSessionInfo(sessionsToUpdate);
    }
    void ClearLatestMessageInSession(const std::vector<std::string>& sessionIDs) {
        ChatImplement::ClearLatestMessageInSession(sessionIDs);
    }
    void DeleteSession(const std::vector<std::string>& sessionIDs) { ChatImplement::DeleteSession(sessionIDs); }
};

}  // namespace Qelt::Chat
