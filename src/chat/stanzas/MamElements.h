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

/// One archived message, as the server wraps it. It points into the wrapper.
struct Result {
    static std::optional<Result> In(const XmlElement& wrapper);

    std::optional<std::string> ID;
    std::optional<std::string> queryid;
    const XmlElement* message = nullptr;
    std::optional<DateTime> stamp;  ///< In UTC; none if it is missing or no time.
};

/// The mark by which some servers tell under which id they have archived a live message.
struct Archived {
    static std::optional<Archived> In(const XmlElement& message);

    std::optional<std::string> ID;
};

}  // namespace Qelt::Chat::Mam
