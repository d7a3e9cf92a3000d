#include "chat/ChatImplement.h"
#include "chat/ChatState.h"

namespace Qelt::Chat {
namespace {

/// As the server spells it, if it does.
std::string AnsweringRoom(const XmlElement& presence, const std::string& askedRoom) {
    return Stanza::Bare(presence.Attribute("from").value_or(askedRoom));
}

void NoteEntering(const std::string& roomID, const OptionalText& password, bool entered) {
    if (!entered) {
        ThisLogin().enteredRooms.erase(roomID);
    } else if (!ThisLogin().leftRooms.contains(roomID)) {  // The user may have left before the answer came.
        ThisLogin().enteredRooms.emplace(roomID, password);
    }
}

void NoteLeaving(const std::string& roomID) {
    ThisLogin().enteredRooms.erase(roomID);
    ThisLogin().leftRooms.insert(roomID);
}

}  // namespace

void ChatImplement::EnterMucRoom(const std::string& roomID, const OptionalText& password, bool autoReEnter) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnEnterMucRoom, [=](const XmlElement& answer) {
        const bool entered = !Stanza::IsError(answer);
        NoteEntering(roomID, password, entered);
        Raise(autoReEnter ? &IChatClientHandler::OnReEnterMucRoom : &IChatClientHandler::OnEnterMucRoom,
              AnsweringRoom(answer, roomID), entered, entered ? "" : Stanza::ErrorText(answer));
    });
    if (!autoReEnter) {
        ThisLogin().leftRooms.erase(roomID);
        // The first password is kept on purpose, even a wrong one.
        ThisLogin().roomPasswords.emplace(roomID, password);
    }
    MucExtensions::EnterMucRoom(*client, stanzaID, roomID, GetSelfNickNameInMucRoom(), password,
                                /*disableHistory=*/true);
}

void ChatImplement::LeaveMucRoom(const std::string& roomID) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnLeaveMucRoom, [=](const XmlElement& answer) {
        Raise(&IChatClientHandler::OnLeaveMucRoom, AnsweringRoom(answer, roomID), true, "");
    });
    NoteLeaving(roomID);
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
    // Awaited only so that a refusal is not taken for a message that failed.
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

// Meant as it is: whoever has gone, from a room or from a direct conversation, we enter at that address. But a room
// that goes itself, which it tells without a nickname, may be about to say that it is destroyed.
void ChatImplement::OnReceivePresence(const XmlElement& presence) {
    const OptionalText sender = GetBareID(presence.Attribute("from"));
    if (!sender || presence.Attribute("type") != "unavailable") return;
    const bool isSomebody = sender != presence.Attribute("from");
    if (IsOwnAddress(sender)) {
        Client()->Send(Stanza::Available());
    } else if (MucExtensions::IsDestruction(presence)) {
        NoteLeaving(*sender);
    } else if (isSomebody && ThisLogin().sessionList.Contains(*sender) && !ThisLogin().leftRooms.contains(*sender)) {
        const auto& passwords = ThisLogin().roomPasswords;
        EnterMucRoom(*sender, passwords.contains(*sender) ? passwords.at(*sender) : "", /*autoReEnter=*/true);
    }
}

}  // namespace Qelt::Chat
