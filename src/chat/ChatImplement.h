#pragma once

#include "chat/IChatClientHandler.h"
#include "chat/connection/ChannelHandler.h"
#include "chat/messages/SessionInfo.h"

namespace Qelt::Chat {

/// New values for `SessionInfo::meta`. The key is the channel id: the address of the other user or of the room.
using SessionMetas = OrderedMap<std::string, OptionalText>;

/// The implementation of `ChatClient`, which documents the functions that both classes have. Each group of public
/// functions is in the source file named above it.
class ChatImplement {
public:
    // Login.cpp
    static void Init(std::shared_ptr<IChatClientHandler> handler, std::string savePath, bool enableChatInternalLog,
                     bool autoReconnect);
    static void SetChatClientHandler(std::shared_ptr<IChatClientHandler> handler, bool enableChatInternalLog);
    static void SetInternalLogEnable(bool enable);
    static void Login(const OptionalText& userID, const OptionalText& password, const OptionalText& serverUrl,
                      int serverPort);
    /// Any thread may call this. If `autoReconnect` is true, the user's presence is not sent, and `OnReLogin` is called
    /// instead of `OnLogin`.
    static void Connect(bool autoReconnect);
    /// Called when the program quits. Waits until the conversation file is written, and at most two seconds until the
    /// waiting messages are sent.
    static void Disconnect();
    static bool IsOnline();

    // Service discovery. The answers are ignored, so the time-outs have no effect.

    static void DiscoverInfomation(const OptionalText& arg_entityID, const OptionalText& arg_node,
                                   int arg_timeout = -1);
    static void DiscoverItem(const OptionalText& arg_entityID, const OptionalText& arg_node, int arg_timeout = -1);

    // Dispatch.cpp
    static void Update();
    static void OnReceiveStanza(const XmlElement& stanza);
    /// Answers each request with an error, as XMPP demands for unsupported requests.
    static void OnReceiveIq(const XmlElement& iq);

    // Messaging.cpp
    static std::string SendMessage(const std::string& to, MsgType messageType, const SharedPayloadValue& payloadValue,
                                   const OptionalText& meta);
    static ChatMessage CreateChatMessage(const OptionalText& messageID, const OptionalText& from,
                                         const OptionalText& to, const SharedPayload& payload, MsgType messageType,
                                         int64_t timeStamp, const OptionalText& historyId);
    /// Returns the "type" attribute for a message stanza.
    static std::string ToInternalMessageType(MsgType messageType);
    /// Converts the "type" attribute of a message stanza. Logs an error and returns `Invalid` if the chat does not
    /// support the type.
    static MsgType ConvertMessageType(const OptionalText& type);
    static int ToInternalMsgBodyType(MsgBodyType bodyType);
    static OptionalText GetBareID(const OptionalText& jid);

    // Rooms.cpp
    static void EnterMucRoom(const std::string& roomID, const OptionalText& password, bool autoReEnter);
    static void LeaveMucRoom(const std::string& roomID);
    static void GetMucRoomMember(const std::string& roomID);

    // The handler is not notified of the results of the next two requests.

    static void ChangeMucRoomTitle(const std::string& roomID, const std::string& title);
    static void ChangeRoleOfMucRoomMember(const std::string& roomID, const std::string& memberNickName, MucRole role);
    static std::string GetSelfNickNameInMucRoom();

    // Archive.cpp
    static void GetHistoryMessage(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count);
    /// Requests the messages before or after the message whose `historyId` is `messageID`.
    static void GetHistoryMessage(const std::string& with, const std::string& messageID, bool afterThisMessage,
                                  int count);

    // Conversations.cpp
    static const SessionList* GetSessionList();
    static void UpdateMetaInSessionInfo(const SessionMetas& sessionsToUpdate);
    static void ClearLatestMessageInSession(const std::vector<std::string>& sessionIDs);
    static void DeleteSession(const std::vector<std::string>& channelIDs);

private:
    static PipelineHook InitLogger();
    static bool InitXmppClient(PipelineHook hook, const OptionalText& userID, const OptionalText& password,
                               const OptionalText& serverUrl, int serverPort);
    static void RegisterObservers();
    static void OnLoginSuccess(bool autoReconnect);
    static void OnLoginFail(bool autoReconnect);

    static void OnReceiveMessage(const XmlElement& message);
    static bool CheckAndHandleCommandMessage(const XmlElement& message);
    static void InvokeStanzaCallbacks(const XmlElement& stanza);

    static void SendMessageAsync(XmlElement stanza, const ChatMessage& chatMessage);
    // The next two functions return nothing if the body of the message is invalid.

    static std::optional<ChatMessage> ReadMessage(const XmlElement& message, int64_t timeStamp);
    static std::optional<ChatMessage> OnReceiveNewMessage(const XmlElement& message);
    static void OnMessageReturned(const XmlElement& message);

    static void OnReceivePresence(const XmlElement& presence);
    /// Enters the rooms in which the user was before the connection was lost.
    static void ReEnterMucRooms();
    static void OnGetMucRoomMember(const XmlElement& iq, const std::string& roomID);
    /// Does nothing, because `OnUpdateRoomTitle` stores the new title.
    static void OnChangeMucRoomTitle(const XmlElement& /*message*/) {}
    static void OnUpdateRoomTitle(const std::string& roomId, std::string_view title);

    static std::string NextQueryID();
    static void QueryHistory(const std::string& with, const auto& place, bool afterPlace, int count);
    static bool IsHistoryMessage(const XmlElement& message);
    /// Returns nothing if no query is waiting for the message, or if the message is invalid, may be forged, or exceeds
    /// the requested number.
    static std::optional<ChatMessage> OnReceiveHistoryMessage(const XmlElement& message);
    /// The query must still be pending.
    static void RecordHistoryMessage(const std::string& queryID, const ChatMessage& message);
    static void OnGetHistoryMessageOver(const XmlElement& answer, const std::string& queryID);

    static void InitSessionList(const std::string& userName);
    static void InitSessionFilePath(const std::string& userName);
    /// Reads the conversation file.
    static void UpdateSession();
    static void UpdateSessionList(const ChatMessage& message, bool receivedMessage);
    static void UpdateSessionList(const std::string& channelID);
};

}  // namespace Qelt::Chat
