#pragma once

#include "base/DateTime.h"
#include "chat/stanzas/Stanza.h"

namespace Qelt::Chat {

/// Queries the archive at the address `with` for at most `count` messages before or after a position.
class MamExtensions {
public:
    static XmlElement CreateQueryArchiveIq(const std::string& with, const std::string& messageID, bool afterThisMessage,
                                           int count, const std::string& queryID, const std::string& stanzaID);
    /// `timeStamp` is in UTC.
    static XmlElement CreateQueryArchiveIq(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count,
                                           const std::string& queryID, const std::string& stanzaID);

    /// `place` is the archive id of a message, or a time in UTC.
    static std::future<XmlElement> QueryArchive(StanzaSender& sender, const std::string& with, const auto& place,
                                                bool afterPlace, int count, const std::string& queryID,
                                                const std::string& stanzaID) {
        return sender.SendIq(CreateQueryArchiveIq(with, place, afterPlace, count, queryID, stanzaID));
    }

    static std::future<XmlElement> RequestSupportedQueryField(StanzaSender& sender);
};

}  // namespace Qelt::Chat
