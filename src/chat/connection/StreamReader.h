#pragma once

#include "base/Xml.h"

namespace Qelt::Chat {

inline constexpr const char* kStreamNamespace = "http://etherx.jabber.org/streams";

/// An element directly below the root of an XMPP stream: a stanza or a step of the login.
struct StreamElement {
    XmlElement element;  ///< An element without "xmlns" is in the namespace "jabber:client".
    std::string text;    ///< The element as received.
};

/// Splits the text of an XMPP stream into elements. A server cannot make it use much memory or time.
class StreamReader {
public:
    static constexpr size_t kMaxElementBytes = 1 << 20;
    static constexpr int kMaxDepth = 64;

    /// Returns the elements that `text` completes, without those nested deeper than `kMaxDepth`. Throws if an element
    /// is malformed or longer than `kMaxElementBytes`, and for XML that XMPP forbids, such as entity declarations.
    std::vector<StreamElement> Read(std::string_view text);
    /// True after the closing tag of the stream.
    bool HasEnded() const { return hasEnded_; }

private:
    bool EndsMarkup(char character);
    void CountTag(std::string_view tag);

    std::string unfinished_;    ///< The text of the element that is being read.
    size_t markupStart_ = 0;    ///< Where the open tag or CDATA section begins in `unfinished_`.
    bool isInMarkup_ = false;
    char quote_ = 0;            ///< The quotation mark that ends the attribute's value, or 0 outside a value.
    int depth_ = 0;             ///< The number of open elements, with the stream's root.
    int greatestDepth_ = 0;     ///< Of the element that is being read.
    bool hasEnded_ = false;
};

}  // namespace Qelt::Chat
