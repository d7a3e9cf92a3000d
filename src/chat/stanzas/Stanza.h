#pragma once

#include <future>

#include "base/Xml.h"

namespace Qelt::Chat {

/// Whoever takes stanzas to the server. Neither call waits.
class StanzaSender {
public:
    virtual ~StanzaSender() = default;
    virtual void Send(XmlElement stanza) = 0;
    /// Gives the answer of the same id, which is also received like any other stanza. The future is broken if the link
    /// ends before.
    virtual std::future<XmlElement> SendIq(XmlElement iq) = 0;
};

/// What all kinds of stanza share.
namespace Stanza {

/// 22 random characters.
std::string NewId();
/// The address without its resource.
std::string Bare(std::string_view jid);
/// Servers fold the letter case of an address.
bool IsSameAddress(std::string_view left, std::string_view right);
/// For tables by address.
struct AddressOrder {
    bool operator()(std::string_view left, std::string_view right) const;
};

/// Without `to` it goes to the user's own server.
XmlElement Iq(std::string type, std::string id, std::optional<std::string> to, XmlElement request);
/// The answer to a request that the client does not serve.
XmlElement Refusal(const XmlElement& iq);
/// "Free for chat".
XmlElement Available();

/// The first child of that name and namespace; nothing also for no parent, so that look-ups can be chained.
const XmlElement* Find(const XmlElement* parent, std::string_view name, std::string_view xmlns);
/// The text of a message's "body" or "subject"; empty when it has none.
std::string_view TextOf(const XmlElement& message, std::string_view childName);

bool IsIqAnswer(const XmlElement& stanza);
bool IsError(const XmlElement& stanza);
std::optional<std::string> ErrorText(const XmlElement& stanza);
/// "ItemNotFound" for item-not-found.
std::string ErrorCondition(const XmlElement& stanza);

/// The stanza as it may be sent: a server ends the link at a character that XML cannot carry, so each becomes U+FFFD.
std::string WireText(XmlElement stanza);

}  // namespace Stanza
}  // namespace Qelt::Chat
