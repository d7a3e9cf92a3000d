/*
 * Builds the stanzas for entering, leaving and managing a room, and reads what the room sends
 * back. The member query and the role change are IQs and return a future; `MembersIn` reads the
 * answer to the member query. Entering, leaving and changing the title return nothing, so their
 * outcome has to be taken from the stanzas received later. No state is kept between calls, so the
 * caller has to remember the room and the nickname in use.
 */
#include "chat/stanzas/MucExtensions.h"

#include "base/Strings.h"

namespace Qelt::Chat {
namespace {

// The first namespace marks a user's request to enter, the second is for details that the room
// adds to presences, and the third is for queries about members and roles.
constexpr const char* kRoomNamespace = "http://jabber.org/protocol/muc";
constexpr const char* kUserNamespace = "http://jabber.org/protocol/muc#user";
constexpr const char* kAdminNamespace = "http://jabber.org/protocol/muc#admin";

// In a room, the nickname is the resource of the address. `Bare` drops a resource that `room` may
// already have: "r@h/old" with "new" gives "r@h/new".
std::string OccupantAddress(const std::string& room, const std::string& nickname) {
    return Stanza::Bare(room) + '/' + nickname;
}

XmlElement AdminQuery(XmlElement item) {
    return {.name = "query", .attributes = {{"xmlns", kAdminNamespace}}, .children = {std::move(item)}};
}

}  // namespace

void MucRoomMemberInfo::Describe(Fields& fields) {
    fields.Field("jid", &MucRoomMemberInfo::jid);
    fields.Field("nickname", &MucRoomMemberInfo::nickname);
    fields.Field("affiliation", &MucRoomMemberInfo::affiliation);
    fields.Field("role", &MucRoomMemberInfo::role);
}

void MucExtensions::EnterMucRoom(StanzaSender& sender, const std::string& stanzaID, const std::string& room,
                                 const std::string& nickname, const OptionalText& password, bool disableHistory) {
    sender.Send(CreateEnterRoomStanza(stanzaID, room, nickname, password, disableHistory));
}

void MucExtensions::LeaveMucRoom(StanzaSender& sender, const std::string& stanzaID, const std::string& room,
                                 const std::string& nickname) {
    XmlElement presence = CreateLeaveRoomStanza(room, nickname);
    // `CreateLeaveRoomStanza` sets no id, so adding one here does not produce a second `id`
    // attribute.
    presence.attributes.emplace_back("id", stanzaID);
    sender.Send(std::move(presence));
}

std::future<XmlElement> MucExtensions::GetMucRoomMember(StanzaSender& sender, const std::string& room,
                                                        const std::string& stanzaID) {
    // The room returns the list for one affiliation. Owners and admins have lists of their own and
    // are not in this answer.
    const XmlElement item{.name = "item", .attributes = {{"affiliation", "member"}}};
    return sender.SendIq(Stanza::Iq("get", stanzaID, room, AdminQuery(item)));
}

void MucExtensions::ChangeMucRoomTitle(StanzaSender& sender, const std::string& room, const std::string& stanzaID,
                                       const std::string& title) {
    // A subject without a body is what changes the title. With a body, the room would treat the
    // stanza as an ordinary message.
    sender.Send({.name = "message",
                 .attributes = {{"type", "groupchat"}, {"id", stanzaID}, {"to", room}},
                 .children = {{.name = "subject", .text = title}}});
}

std::future<XmlElement> MucExtensions::ChangeRoleOfMucRoomMember(StanzaSender& sender, const std::string& roomID,
                                                                 const std::string& memberNickName, MucRole role) {
    // A role belongs to an occupant who is in the room now, so the nickname identifies the person,
    // not the address. The names of the `MucRole` values are sent as they are, so they must match
    // the protocol's words. The role `none` removes the occupant from the room.
    const XmlElement item{.name = "item", .attributes = {{"nick", memberNickName}, {"role", EnumName(role)}}};
    return sender.SendIq(Stanza::Iq("set", Stanza::NewId(), roomID, AdminQuery(item)));
}

XmlElement MucExtensions::CreateEnterRoomStanza(const std::string& stanzaID, const std::string& room,
                                                const std::string& nickname, const OptionalText& password,
                                                bool disableHistory, std::optional<XmlElement> history) {
    // A limit of zero characters asks the room to send no earlier messages.
    if (!history && disableHistory) history = XmlElement{.name = "history", .attributes = {{"maxchars", "0"}}};
    // This element is sent even without children, because it is what marks the presence as a
    // request to enter a room.
    XmlElement request{.name = "x", .attributes = {{"xmlns", kRoomNamespace}}};
    if (password) request.children.push_back({.name = "password", .text = *password});
    if (history) request.children.push_back(std::move(*history));
    return {.name = "presence",
            .attributes = {{"id", stanzaID}, {"to", OccupantAddress(room, nickname)}},
            .children = {std::move(request)}};
}

// The nickname must be the one in use in the room, since the presence ends the stay of that
// occupant.
XmlElement MucExtensions::CreateLeaveRoomStanza(const std::string& room, const std::string& nickname) {
    return {.name = "presence", .attributes = {{"type", "unavailable"}, {"to", OccupantAddress(room, nickname)}}};
}

bool MucExtensions::IsDestruction(const XmlElement& presence) {
    // If the presence has no `x`, the inner call returns null, which the outer call passes on, and
    // the result is false.
    return Stanza::Find(Stanza::Find(&presence, "x", kUserNamespace), "destroy", kUserNamespace);
}

std::vector<MucRoomMemberInfo> MucExtensions::MembersIn(const XmlElement& answer) {
    const XmlElement* query = Stanza::Find(&answer, "query", kAdminNamespace);
    // An error answer without a query also ends here. The caller must check `IsError` to tell it
    // from a room without members.
    if (!query) return {};
    std::vector<MucRoomMemberInfo> members;
    for (const XmlElement& item : query->children) {
        if (item.name != "item") continue;
        // The room may leave out the address or the nickname, and they then stay empty.
        // Affiliation and role always get a lower-case value, "none" if missing, so they can be
        // compared directly.
        members.push_back({.jid = item.Attribute("jid"),
                           .nickname = item.Attribute("nick"),
                           .affiliation = Strings::ToLower(item.Attribute("affiliation").value_or("none")),
                           .role = Strings::ToLower(item.Attribute("role").value_or("none"))});
    }
    return members;
}

}  // namespace Qelt::Chat
