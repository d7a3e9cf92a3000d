#include "chat/ChatImplement.h"
#include "chat/ChatState.h"

namespace Qelt::Chat {
namespace {

/// Returns the room's address from the answer, or `askedRoom` if the answer contains none.
std::string RoomOfAnswer(const XmlElement& presence, const std::string& askedRoom) {
    return Stanza::Bare(presence.Attribute("from").value_or(askedRoom));
}

void RecordEntered(const std::string& roomID, const OptionalText& password, bool entered) {
    if (!entered) {
        ThisLogin().enteredRooms.erase(roomID);
    } else if (!ThisLogin().leftRooms.contains(roomID)) {  // The user may have left the room already.
        ThisLogin().enteredRooms.emplace(roomID, password);
    }
}

void RecordLeft(const std::string& roomID) {
    ThisLogin().enteredRooms.erase(roomID);
    ThisLogin().leftRooms.insert(roomID);
}

}  // namespace

void ChatImplement::EnterMucRoom(const std::string& roomID, const OptionalText& password, bool autoReEnter) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnEnterMucRoom, [=](const XmlElement& answer) {
        const bool entered = !Stanza::IsError(answer);
        RecordEntered(roomID, password, entered);
        Raise(autoReEnter ? &IChatClientHandler::OnReEnterMucRoom : &IChatClientHandler::OnEnterMucRoom,
              RoomOfAnswer(answer, roomID), entered, entered ? "" : Stanza::ErrorText(answer));
    });
    if (!autoReEnter) {
        ThisLogin().leftRooms.erase(roomID);
        // Keeps the first password on purpose, even a wrong one.
        ThisLogin().roomPasswords.emplace(roomID, password);
    }
    MucExtensions::EnterMucRoom(*client, stanzaID, roomID, GetSelfNickNameInMucRoom(), password,
                                /*disableHistory=*/true);
}

void ChatImplement::LeaveMucRoom(const std::string& roomID) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnLeaveMucRoom, [=](const XmlElement& answer) {
        Raise(&IChatClientHandler::OnLeaveMucRoom, RoomOfAnswer(answer, roomID), true, "");
    });
    RecordLeft(roomID);
    MucExtensions::LeaveMucRoom(*client, stanzaID, roomID, GetSelfNickNameInMucRoom());
}

void ChatImplement::GetMucRoomMember(const std::string& roomID) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnGetMucRoomMember,
                                              [=](const XmlElement& answer) { OnGetMucRoomMember(answer, roomID); });
    MucExtensions::GetMucRoomMember(*client, roomID, stanzaID);
}

void ChatImplement::OnGetMucRoomMember(const XmlElement& iq, const std::string& roomID) {
    const std::string room = iq.Attribute("from").value_or(roomID);
    if (Stanza::IsError(iq)) {
        Raise(&IChatClientHandler::OnGetMucRoomMember, room, std::nullopt, false, Stanza::ErrorCondition(iq));
    } else {
        Raise(&IChatClientHandler::OnGetMucRoomMember, room, MucExtensions::MembersIn(iq), true, "");
    }
}

void ChatImplement::ChangeMucRoomTitle(const std::string& roomID, const std::string& title) {
    XmppClient* client = Client();
    if (!client) return;
    // The callback does nothing. Without it, an error would be reported as a failed message.
    const std::string stanzaID = ExpectAnswer(CallbackName::OnChangeMucRoomTitle, OnChangeMucRoomTitle);
    MucExtensions::ChangeMucRoomTitle(*client, roomID, stanzaID, title);
}

void ChatImplement::OnUpdateRoomTitle(const std::string& roomId, std::string_view title) {
    ThisLogin().roomTitles[roomId] = title;
}

void ChatImplement::ChangeRoleOfMucRoomMember(const std::string& roomID, const std::string& memberNickName,
                                              MucRole role) {
    if (XmppClient* client = Client()) MucExtensions::ChangeRoleOfMucRoomMember(*client, roomID, memberNickName, role);
}

std::string ChatImplement::GetSelfNickNameInMucRoom() {
    const XmppClient* client = Client();
    return client ? client->Account().userName : "";
}

void ChatImplement::ReEnterMucRooms() {
    for (const auto& [room, password] : ThisLogin().enteredRooms) EnterMucRoom(room, password, /*autoReEnter=*/true);
}

// When another user leaves a room of the conversation list, the chat requests to enter this room again. When a user of
// the conversation list goes offline, the chat sends the same request to that user, because it does not distinguish
// between rooms and users here. This is intended.
//
// A presence without a resource comes from the room itself. The chat then sends no request, because the room may be
// about to be destroyed.
void ChatImplement::OnReceivePresence(const XmlElement& presence) {
    const OptionalText sender = GetBareID(presence.Attribute("from"));
    if (!sender || presence.Attribute("type") != "unavailable") return;
    const bool hasResource = sender != presence.Attribute("from");
    if (IsOwnAddress(sender)) {
        Client()->Send(Stanza::Available());
    } else if (MucExtensions::IsDestruction(presence)) {
        RecordLeft(*sender);
    } else if (hasResource && ThisLogin().sessionList.Contains(*sender) && !ThisLogin().leftRooms.contains(*sender)) {
        const auto& passwords = ThisLogin().roomPasswords;
        EnterMucRoom(*sender, passwords.contains(*sender) ? passwords.at(*sender) : "", /*autoReEnter=*/true);
    }
}

}  // namespace Qelt::Chat
