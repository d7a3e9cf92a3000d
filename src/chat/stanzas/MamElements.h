#pragma once

#include "base/DateTime.h"
#include "chat/stanzas/Stanza.h"

/// The elements of the message archive (XEP-0313).
namespace Qelt::Chat::Mam {

inline constexpr const char* kNamespace = "urn:xmpp:mam:2";

struct MamQuery {
    XmlElement ToElement() const;

    std::optional<std::string> QueryID;
    std::vector<XmlElement> children;
};

/// One archived message in a query's result. `message` points into the wrapper that was passed to `In`.
struct Result {
    static std::optional<Result> In(const XmlElement& wrapper);

    std::optional<std::string> ID;
    std::optional<std::string> queryid;
    const XmlElement* message = nullptr;
    std::optional<DateTime> stamp;  ///< In UTC. Empty if the time is missing or malformed.
};

/// Some servers add this element to a new message. `ID` is the message's id in the archive.
struct Archived {
    static std::optional<Archived> In(const XmlElement& message);

    std::optional<std::string> ID;
};

}  // namespace Qelt::Chat::Mam
