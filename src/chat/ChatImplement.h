#pragma once

#include "chat/IChatClientHandler.h"
#include "chat/connection/ChannelHandler.h"
#include "chat/messages/SessionInfo.h"

namespace Qelt::Chat {

/// New `meta` texts by channel id.
using SessionMetas = OrderedMap<std::string, OptionalText>;

/// The chat behind `ChatClient`, where the operations of both are described. Each group has a source of its own.
class ChatImplement {
public:
    // Login.cpp
    static void Init(std::shared_ptr<IChatClientHandler> handler, std::string savePath, bool enableChatInternalLog,
                     bool autoReconnect);
    static void SetChatClientHandler(std::shared_ptr<IChatClientHandler> handler, bool enableChatInternalLog);
    static void SetInternalLogEnable(bool enable);
    static void Login(const OptionalText& userID, const OptionalText& password, const OptionalText& serverUrl,
                      int serverPort);
    /// From any thread. With `autoReconnect` the user is not announced, and `OnReLogin` reports.
    static void Connect(bool autoReconnect);
    /// At the quit: gives the link two seconds to say goodbye, and finishes the conversation file.
    static void Disconnect();
    static bool IsOnline();
    /// Service discovery. Nothing reads the answers, so the time-outs have no effect.
    static void DiscoverInfomation(const OptionalText& arg_entityID, const OptionalText& arg_node,
                                   int arg_timeout = -1);
    static void DiscoverItem(const OptionalText& arg_entityID, const OptionalText& arg_node, int arg_timeout = -1);

    // Dispatch.cpp
    static void Update();
    static void OnReceiveStanza(const XmlElement& stanza);
    /// Refuses what others request, as XMPP demands of a client that does not know it.
    static void OnReceiveIq(const XmlElement& iq);

    // Messaging.cpp
    static std::string SendMessage(const std::string& to, MsgType messageType, const SharedPayloadValue& payloadValue,
                                   const OptionalText& meta);
    static ChatMessage CreateChatMessage(const OptionalText& messageID, const OptionalText& from,
                                         const OptionalText& to, const SharedPayload& payload, MsgType messageType,
                                         int64_t timeStamp, const OptionalText& historyId);
    /// The "type" of a message stanza.
    static std::string ToInternalMessageType(MsgType messageType);
    /// `type` is that of a message stanza.
    static MsgType ConvertMessageType(const OptionalText& type);
    static int ToInternalMsgBodyType(MsgBodyType bodyType);
    static OptionalText GetBareID(const OptionalText& jid);

    // Rooms.cpp
    static void EnterMucRoom(const std::string& roomID, const OptionalText& password, bool autoReEnter);
    static void LeaveMucRoom(const std::string& roomID);
    static void GetMucRoomMember(const std::string& roomID);
    /// The host hears nothing of the outcome.
    static void ChangeMucRoomTitle(const std::string& roomID, const std::string& title);
    /// The host hears nothing of the outcome.
    static void ChangeRoleOfMucRoomMember(const std::string& roomID, const std::string& memberNickName, MucRole role);
    static std::string GetSelfNickNameInMucRoom();

    // Archive.cpp
    static void GetHistoryMessage(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count);
    /// Next to the message whose `historyId` is `messageID`.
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
    /// Nothing for a message whose body cannot be read.
    static std::optional<ChatMessage> ReadMessage(const XmlElement& message, int64_t timeStamp);
    /// Nothing for a message whose body cannot be read.
    static std::optional<ChatMessage> OnReceiveNewMessage(const XmlElement& message);
    static void OnMessageReturned(const XmlElement& message);

    static void OnReceivePresence(const XmlElement& presence);
    /// Called on a new connection, which is in no room.
    static void ReEnterMucRooms();
    static void OnGetMucRoomMember(const XmlElement& iq, const std::string& roomID);
    /// Empty: the dispatcher has recorded the new title already.
    static void OnChangeMucRoomTitle(const XmlElement& /*message*/) {}
    static void OnUpdateRoomTitle(const std::string& roomId, std::string_view title);

    static std::string NextQueryID();
    static void QueryHistory(const std::string& with, const auto& place, bool afterPlace, int count);
    static bool IsHistoryMessage(const XmlElement& message);
    /// Nothing for a message that no query awaits, or whose body cannot be read.
    static std::optional<ChatMessage> OnReceiveHistoryMessage(const XmlElement& message);
    /// The query must be in flight.
    static void RecordHistoryMessage(const std::string& queryID, const ChatMessage& message);
    static void OnGetHistoryMessageOver(const XmlElement& answer, const std::string& queryID);

    static void InitSessionList(const std::string& userName);
    static void InitSessionFilePath(const std::string& userName);
    /// Replays the conversation file.
    static void UpdateSession();
    static void UpdateSessionList(const ChatMessage& message, bool receivedMessage);
    static void UpdateSessionList(const std::string& channelID);
};

}  // namespace Qelt::Chat
