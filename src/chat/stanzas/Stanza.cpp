/*
 * Builds, searches and classifies XMPP stanzas. `Find` matches a child by name and namespace, and
 * `TextOf` and `ErrorText` read through it. `Iq` is the common frame for requests and for the
 * error made by `Refusal`. `WireText` belongs at the very end, when a stanza is complete, since it
 * cleans the whole tree and then turns it into XML.
 */
#include "chat/stanzas/Stanza.h"

#include "base/Base64.h"
#include "base/Digest.h"
#include "base/Strings.h"
#include "base/Utf.h"

namespace Qelt::Chat::Stanza {
namespace {

constexpr std::string_view kClientNamespace = "jabber:client";
constexpr std::string_view kErrorNamespace = "urn:ietf:params:xml:ns:xmpp-stanzas";
constexpr size_t kIdBytes = 16;
// Base64 turns 16 bytes into 24 characters. The 128 bits fill 22 of them at 6 bits each, and the
// last two are "=" padding, which is cut off.
constexpr size_t kIdLength = 22;

// Below the space, XML 1.0 allows only these three control characters.
bool IsValidInXml(char32_t character) {
    if (character < ' ') return character == '\t' || character == '\n' || character == '\r';
    return character != 0xFFFE && character != 0xFFFF;
}

void ReplaceInvalidCharacters(std::string& text) {
    // A new text is built because the replacement can be longer than the original: U+FFFD takes
    // three bytes in UTF-8, a control character one.
    std::string valid;
    for (size_t position = 0; position < text.size();) {
        const char32_t character = Utf::Next(text, position);
        Utf::Append(valid, IsValidInXml(character) ? character : Utf::kReplacement);
    }
    text = std::move(valid);
}

// Covers texts and attribute values at every depth. The names of elements and attributes are not
// changed.
void ReplaceInvalidCharacters(XmlElement& element) {
    ReplaceInvalidCharacters(element.text);
    for (auto& [name, value] : element.attributes) ReplaceInvalidCharacters(value);
    for (XmlElement& child : element.children) ReplaceInvalidCharacters(child);
}

}  // namespace

std::string NewId() { return Base64::Encode(SecureRandomBytes(kIdBytes)).substr(0, kIdLength); }

// The first "/" counts, because a resource may contain more of them: "a@b/c/d" gives "a@b".
// Without one, `find` returns `npos` and the whole address is kept.
std::string Bare(std::string_view jid) { return std::string(jid.substr(0, jid.find('/'))); }

bool IsSameAddress(std::string_view left, std::string_view right) { return Strings::EqualIgnoringCase(left, right); }

// Keys that differ only in case are neither less nor greater than each other, so a map keeps one
// entry for them.
bool AddressOrder::operator()(std::string_view left, std::string_view right) const {
    return Strings::ToLower(left) < Strings::ToLower(right);
}

XmlElement Iq(std::string type, std::string id, std::optional<std::string> to, XmlElement request) {
    XmlElement iq{.name = "iq", .attributes = {{"type", std::move(type)}, {"id", std::move(id)}}};
    if (to) iq.attributes.emplace_back("to", std::move(*to));
    iq.children.push_back(std::move(request));
    return iq;
}

XmlElement Refusal(const XmlElement& iq) {
    const XmlElement condition{.name = "service-unavailable", .attributes = {{"xmlns", std::string(kErrorNamespace)}}};
    // The answer repeats the id, by which the other side matches it to its request, and goes back
    // to the sender. If the request has no `from`, the answer has no `to`.
    return Iq("error", iq.Attribute("id").value_or(""), iq.Attribute("from"),
              {.name = "error", .attributes = {{"type", "cancel"}}, .children = {condition}});
}

XmlElement Available() {
    return {.name = "presence",
            .children = {{.name = "show", .text = "chat"}, {.name = "status", .text = "free for chat"}}};
}

const XmlElement* Find(const XmlElement* parent, std::string_view name, std::string_view xmlns) {
    if (!parent) return nullptr;
    for (const XmlElement& child : parent->children) {
        // A child without an `xmlns` attribute counts as "jabber:client", the default of the
        // stream, and not as having its parent's namespace.
        if (child.name == name && child.Attribute("xmlns").value_or(std::string(kClientNamespace)) == xmlns)
            return &child;
    }
    return nullptr;
}

// The result points into `message` and is valid only as long as that text exists.
std::string_view TextOf(const XmlElement& message, std::string_view childName) {
    const XmlElement* child = Find(&message, childName, kClientNamespace);
    return child ? child->text : std::string_view();
}

bool IsIqAnswer(const XmlElement& stanza) {
    return stanza.name == "iq" && (stanza.Attribute("type") == "result" || IsError(stanza));
}

bool IsError(const XmlElement& stanza) { return stanza.Attribute("type") == "error"; }

std::optional<std::string> ErrorText(const XmlElement& stanza) {
    const XmlElement* text = Find(stanza.Child("error"), "text", kErrorNamespace);
    if (!text || text->text.empty()) return std::nullopt;
    return text->text;
}

std::string ErrorCondition(const XmlElement& stanza) {
    if (const XmlElement* error = stanza.Child("error")) {
        for (const XmlElement& condition : error->children) {
            // "text" has the same namespace as the condition but only describes the error.
            // Elements of other namespaces are details added by an application.
            if (condition.name == "text" || condition.Attribute("xmlns") != kErrorNamespace) continue;
            std::string name;
            for (const std::string_view word : Strings::Split(condition.name, '-')) {
                // An empty word, as between two hyphens, must be skipped because `substr(1)` would
                // throw on it.
                if (!word.empty()) name.append(Strings::ToUpper(word.substr(0, 1))).append(word.substr(1));
            }
            return name;
        }
    }
    return "UndefinedCondition";
}

std::string WireText(XmlElement stanza) {
    // The parameter is a copy, so the caller's stanza keeps its original text.
    ReplaceInvalidCharacters(stanza);
    return stanza.ToString();
}

}  // namespace Qelt::Chat::Stanza
