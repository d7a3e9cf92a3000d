#include "chat/connection/StreamReader.h"

#include <algorithm>
#include <stdexcept>

namespace Qelt::Chat {
namespace {

constexpr std::string_view kCDataStart = "<![CDATA[";
constexpr const char* kClientNamespace = "jabber:client";
constexpr std::string_view kStreamPrefix = "stream:";
constexpr size_t kMaxNamespaceBytes = 256;

/// Adds the inherited namespace to each element that declares none, unless the namespace is "jabber:client". If the
/// namespace of an element is too long, removes the children of the element, because each child would store a copy of
/// the namespace.
void AddNamespaces(XmlElement& element, const std::string& inherited) {
    if (!element.Attribute("xmlns") && inherited != kClientNamespace) {
        element.attributes.emplace_back("xmlns", inherited);
    }
    const std::string own = element.Attribute("xmlns").value_or(kClientNamespace);
    if (own.size() > kMaxNamespaceBytes) element.children.clear();
    for (XmlElement& child : element.children) AddNamespaces(child, own);
}

StreamElement ParseElement(std::string_view text) {
    Result<XmlElement> element = XmlElement::Parse(text);
    std::string cleanText = element->ToString();
    AddNamespaces(*element, kClientNamespace);
    if (element->name.starts_with(kStreamPrefix)) {
        element->name.erase(0, kStreamPrefix.size());
        // The prefix "stream:" selects the stream's namespace for this element. If the element also has an "xmlns"
        // attribute, that attribute applies only to children without a prefix. `Attribute` returns the first match, so
        // insert the stream's namespace at the front.
        element->attributes.emplace(element->attributes.begin(), "xmlns", kStreamNamespace);
    }
    return {std::move(*element), std::move(cleanText)};
}

}  // namespace

std::vector<StreamElement> StreamReader::Read(std::string_view text) {
    std::vector<StreamElement> elements;
    for (const char character : text) {
        const bool isBetweenElements = depth_ <= 1 && !isInMarkup_;
        if (hasEnded_ || (isBetweenElements && character != '<')) continue;
        if (unfinished_.size() == kMaxElementBytes)
            throw std::runtime_error("the server sent a stanza that is too long");
        unfinished_ += character;
        if (!EndsMarkup(character)) continue;

        const int depthBefore = depth_;
        CountTag(std::string_view(unfinished_).substr(markupStart_));
        if (depth_ > 1) continue;
        if (depth_ == 1 && depthBefore > 0 && greatestDepth_ <= kMaxDepth) {
            elements.push_back(ParseElement(unfinished_));
        }
        unfinished_.clear();
        greatestDepth_ = 0;
    }
    return elements;
}

/// Returns true if `character`, the last of `unfinished_`, ends a tag or a CDATA section.
bool StreamReader::EndsMarkup(char character) {
    if (!isInMarkup_) {
        isInMarkup_ = character == '<';
        markupStart_ = unfinished_.size() - 1;
        return false;
    }
    const std::string_view markup = std::string_view(unfinished_).substr(markupStart_);
    if (markup.starts_with(kCDataStart)) {
        isInMarkup_ = !markup.ends_with("]]>");
    } else if (quote_) {
        if (character == quote_) quote_ = 0;
    } else if (character == '"' || character == '\'') {
        quote_ = character;
    } else {
        isInMarkup_ = character != '>';
    }
    return !isInMarkup_;
}

void StreamReader::CountTag(std::string_view tag) {
    const bool isDeclaration = depth_ == 0 && tag.starts_with("<?xml ");
    if (isDeclaration || (depth_ > 1 && tag.starts_with(kCDataStart))) return;
    if (tag.starts_with("<?") || tag.starts_with("<!")) throw std::runtime_error("the server sent forbidden XML");
    if (depth_ == 0 && !tag.starts_with("<stream:stream")) throw std::runtime_error("the server does not speak XMPP");

    if (tag.starts_with("</")) {
        --depth_;
    } else if (!tag.ends_with("/>")) {
        greatestDepth_ = std::max(greatestDepth_, ++depth_);
    }
    hasEnded_ = depth_ == 0;
}

}  // namespace Qelt::Chat
