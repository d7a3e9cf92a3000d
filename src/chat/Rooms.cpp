#include "chat/ChatImplement.h"
#include "chat/ChatState.h"

namespace Qelt::Chat {
namespace {

/// As the server spells it, if it does.
std::string AnsweringRoom(const XmlElement& presence, const std::string& askedRoom) {
    return Stanza::Bare(presence.Attribute("from").value_or(askedRoom));
}

}  // namespace

void ChatImplement::EnterMucRoom(const std::string& roomID, const OptionalText& password, bool autoReEnter) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnEnterMucRoom, [=](const XmlElement& answer) {
        const bool entered = !Stanza::IsError(answer);
        Raise(autoReEnter ? &IChatClientHandler::OnReEnterMucRoom : &IChatClientHandler::OnEnterMucRoom,
              AnsweringRoom(answer, roomID), entered, entered ? "" : Stanza::ErrorText(answer));
    });
    // The first password is kept on purpose, even a wrong one.
    if (!autoReEnter) ThisLogin().roomPasswords.emplace(roomID, password);
    MucExtensions::EnterMucRoom(*client, stanzaID, roomID, GetSelfNickNameInMucRoom(), password,
                                /*disableHistory=*/true);
}

void ChatImplement::LeaveMucRoom(const std::string& roomID) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string stanzaID = ExpectAnswer(CallbackName::OnLeaveMucRoom, [=](const XmlElement& answer) {
        Raise(&IChatClientHandler::OnLeaveMucRoom, AnsweringRoom(answer, roomID), true, "");
    });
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

// Meant as it is: whoever has gone, from a room or from a direct conversation, we enter at that address.
void ChatImplement::OnReceivePresence(const XmlElement& presence) {
    const OptionalText sender = GetBareID(presence.Attribute("from"));
    if (!sender || presence.Attribute("type") != "unavailable") return;
    if (IsOwnAddress(sender)) {
        Client()->Send(Stanza::Available());
    } else if (ThisLogin().sessionList.Contains(*sender)) {
        const auto& passwords = ThisLogin().roomPasswords;
        EnterMucRoom(*sender, passwords.contains(*sender) ? passwords.at(*sender) : "", /*autoReEnter=*/true);
    }
}

}  // namespace Qelt::Chat
