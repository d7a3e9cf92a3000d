#pragma once

#include "chat/messages/Payload.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {

DESCRIBED_ENUM(MucRole, moderator, participant, visitor, none);

struct MucRoomMemberInfo {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields);

    OptionalText jid;
    OptionalText nickname;
    std::string affiliation;
    std::string role;
};

/// Creates and sends the stanzas of multi-user rooms (XEP-0045). `stanzaID` is the id of the request and of the room's
/// answer.
class MucExtensions {
public:
    static void EnterMucRoom(StanzaSender& sender, const std::string& stanzaID, const std::string& room,
                             const std::string& nickname, const OptionalText& password, bool disableHistory);
    static void LeaveMucRoom(StanzaSender& sender, const std::string& stanzaID, const std::string& room,
                             const std::string& nickname);
    static std::future<XmlElement> GetMucRoomMember(StanzaSender& sender, const std::string& room,
                                                    const std::string& stanzaID);
    static void ChangeMucRoomTitle(StanzaSender& sender, const std::string& room, const std::string& stanzaID,
                                   const std::string& title);
    static std::future<XmlElement> ChangeRoleOfMucRoomMember(StanzaSender& sender, const std::string& roomID,
                                                             const std::string& memberNickName, MucRole role);

    /// `history` overrides `disableHistory`.
    static XmlElement CreateEnterRoomStanza(const std::string& stanzaID, const std::string& room,
                                            const std::string& nickname, const OptionalText& password,
                                            bool disableHistory, std::optional<XmlElement> history = {});
    /// Returns a stanza without an id.
    static XmlElement CreateLeaveRoomStanza(const std::string& room, const std::string& nickname);

    /// True if the presence reports that its room was destroyed.
    static bool IsDestruction(const XmlElement& presence);
    /// Returns the members in an answer to `GetMucRoomMember`.
    static std::vector<MucRoomMemberInfo> MembersIn(const XmlElement& answer);
};

}  // namespace Qelt::Chat
