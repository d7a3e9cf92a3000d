#pragma once

#include <future>

#include "base/Xml.h"

namespace Qelt::Chat {

/// Sends stanzas to the server, without blocking. A stanza is an XML element that XMPP sends: a message, a presence or
/// an IQ, which is a request or its answer.
class StanzaSender {
public:
    virtual ~StanzaSender() = default;
    virtual void Send(XmlElement stanza) = 0;
    /// Returns the answer with the same id. If the connection is closed first, the future has a broken promise. The
    /// answer is also received like any other stanza.
    virtual std::future<XmlElement> SendIq(XmlElement iq) = 0;
};

/// Helpers for all kinds of stanza.
namespace Stanza {

/// Returns 22 random characters.
std::string NewId();
/// Returns the address without its resource, which is the part after "/".
std::string Bare(std::string_view jid);
/// Ignores case, as servers do.
bool IsSameAddress(std::string_view left, std::string_view right);
/// Compares map keys as `IsSameAddress` does.
struct AddressOrder {
    bool operator()(std::string_view left, std::string_view right) const;
};

/// Without `to` the request goes to the user's own server.
XmlElement Iq(std::string type, std::string id, std::optional<std::string> to, XmlElement request);
/// Returns the error that answers an unsupported request.
XmlElement Refusal(const XmlElement& iq);
/// Returns a presence with the status "free for chat".
XmlElement Available();

/// Returns the first child with this name and namespace, or null. Accepts a null parent, so that calls can be nested.
const XmlElement* Find(const XmlElement* parent, std::string_view name, std::string_view xmlns);
/// Returns the text of the message's "body" or "subject", or an empty text.
std::string_view TextOf(const XmlElement& message, std::string_view childName);

bool IsIqAnswer(const XmlElement& stanza);
bool IsError(const XmlElement& stanza);
std::optional<std::string> ErrorText(const XmlElement& stanza);
/// Returns the error condition in camel case: "ItemNotFound" for item-not-found.
std::string ErrorCondition(const XmlElement& stanza);

/// Returns the XML to send. Replaces characters that XML does not allow by U+FFFD, because they would make the server
/// close the connection.
std::string WireText(XmlElement stanza);

}  // namespace Stanza
}  // namespace Qelt::Chat
