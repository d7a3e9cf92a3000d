#pragma once

#include "base/Xml.h"

namespace Qelt::Chat {

inline constexpr const char* kStreamNamespace = "http://etherx.jabber.org/streams";

/// An element directly below the root of an XMPP stream: a stanza or a step of the login.
struct StreamElement {
    XmlElement element;  ///< An element without "xmlns" is in the namespace "jabber:client".
    std::string text;    ///< The element's XML in a uniform format, in which the log can find and hide passwords.
};

/// Splits the text of an XMPP stream into elements. Limits the size and the depth of elements, because a hostile server
/// could otherwise use up the memory.
class StreamReader {
public:
    static constexpr size_t kMaxElementBytes = 1 << 20;
    static constexpr int kMaxDepth = 64;

    /// Returns the elements that `text` completes. Skips elements with too many nested levels (see `kMaxDepth`). Throws
    /// if an element is malformed or longer than `kMaxElementBytes`, or if the text contains XML that XMPP forbids, for
    /// example entity declarations.
    std::vector<StreamElement> Read(std::string_view text);
    /// True after the closing tag of the stream.
    bool HasEnded() const { return hasEnded_; }

private:
    bool EndsMarkup(char character);
    void CountTag(std::string_view tag);

    std::string unfinished_;   ///< The text of the unfinished element.
    int depth_ = 0;            ///< The number of open elements, including the stream's root.
    int greatestDepth_ = 0;    ///< The greatest `depth_` inside the unfinished element.
    bool isInMarkup_ = false;  ///< Inside a tag or a CDATA section.
    size_t markupStart_ = 0;   ///< The start of the last tag or CDATA section in `unfinished_`.
    char quote_ = 0;           ///< The opening quotation mark of the current attribute value, or 0 outside a value.
    bool hasEnded_ = false;
};

}  // namespace Qelt::Chat
