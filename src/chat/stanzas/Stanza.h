#pragma once

#include <future>

#include "base/Xml.h"

namespace Qelt::Chat {

/// Sends stanzas to the server, without blocking. A stanza is an XML element that XMPP sends: a message, a presence, or
/// an IQ (a request or an answer).
class StanzaSender {
public:
    virtual ~StanzaSender() = default;
    virtual void Send(XmlElement stanza) = 0;
    /// Returns the answer with the same id. If the connection is closed first, the future has a broken promise. The
    /// answer is also received like any other stanza.
    virtual std::future<XmlElement> SendIq(XmlElement iq) = 0;
};

namespace Stanza {

/// Returns 22 random characters.
std::string NewId();
/// Returns the address without its resource, which is the part after "/".
std::string Bare(std::string_view jid);
/// Ignores case, as servers do.
bool IsSameAddress(std::string_view left, std::string_view right);
/// Orders the keys of a map. Ignores case, like `IsSameAddress`.
struct AddressOrder {
    bool operator()(std::string_view left, std::string_view right) const;
};

/// If `to` is missing, the user's own server answers the request.
XmlElement Iq(std::string type, std::string id, std::optional<std::string> to, XmlElement request);
/// Returns the error that answers an unsupported request.
XmlElement Refusal(const XmlElement& iq);
/// Returns a presence with the status "free for chat".
XmlElement Available();

/// Returns the first child with this name and namespace, or null. Accepts a null parent, so that calls can be nested.
const XmlElement* Find(const XmlElement* parent, std::string_view name, std::string_view xmlns);
/// Returns the text of the child "body" or "subject", or an empty text if the child is missing.
std::string_view TextOf(const XmlElement& message, std::string_view childName);

bool IsIqAnswer(const XmlElement& stanza);
bool IsError(const XmlElement& stanza);
std::optional<std::string> ErrorText(const XmlElement& stanza);
/// Returns the error condition, for example "ItemNotFound" for item-not-found. Returns "UndefinedCondition" if there is
/// none.
std::string ErrorCondition(const XmlElement& stanza);

/// Returns the XML to send. Replaces characters that XML does not allow with U+FFFD, because the server would close the
/// connection.
std::string WireText(XmlElement stanza);

}  // namespace Stanza
}  // namespace Qelt::Chat
