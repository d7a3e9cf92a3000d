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

/// The stanzas of multi-user rooms (XEP-0045). A room answers with the id of the request.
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

    /// A `history` element counts whatever `disableHistory` says.
    static XmlElement CreateEnterRoomStanza(const std::string& stanzaID, const std::string& room,
                                            const std::string& nickname, const OptionalText& password,
                                            bool disableHistory, std::optional<XmlElement> history = {});
    /// The stanza has no id yet.
    static XmlElement CreateLeaveRoomStanza(const std::string& room, const std::string& nickname);

    /// Whether a presence tells that its room is no more.
    static bool IsDestruction(const XmlElement& presence);
    /// Those that an answer to `GetMucRoomMember` lists.
    static std::vector<MucRoomMemberInfo> MembersIn(const XmlElement& answer);
};

}  // namespace Qelt::Chat
