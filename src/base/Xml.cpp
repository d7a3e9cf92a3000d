/*
 * Converts between XML text and a tree of `XmlElement` values, using pugixml as parser and writer.
 * `Parse` checks that there is one root and copies the parsed nodes recursively into strings of
 * its own, so the result does not depend on the parser's document. `ToString` goes the other way:
 * it rebuilds a pugixml document from the tree and prints it.
 */
#include "base/Xml.h"

#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

#include "base/Format.h"

namespace {

constexpr int kMaxDepth = 200;

Status ReadElement(pugi::xml_node node, XmlElement& element, int depth) {
    // The root has depth 1, so 200 levels pass and the 201st fails. The limit bounds the
    // recursion, which uses stack for each level.
    if (depth > kMaxDepth) return Failure{"the XML is nested too deeply"};
    element.name = node.name();
    for (const pugi::xml_attribute attribute : node.attributes()) {
        element.attributes.emplace_back(attribute.name(), attribute.value());
    }
    for (const pugi::xml_node child : node.children()) {
        if (child.type() != pugi::node_element) {
            // Pieces of text are joined without their places among the children: "a<b/>c" gives
            // the text "ac".
            element.text += child.value();
        } else if (Status status = ReadElement(child, element.children.emplace_back(), depth + 1); !status) {
            // The partly filled child stays in the tree, but `Parse` then returns a failure
            // instead of the tree.
            return status;
        }
    }
    return {};
}

void WriteElement(const XmlElement& element, pugi::xml_node parent) {
    pugi::xml_node node = parent.append_child(element.name.c_str());
    for (const auto& [name, value] : element.attributes) node.append_attribute(name.c_str()) = value.c_str();
    if (!element.text.empty()) node.text() = element.text.c_str();
    for (const XmlElement& child : element.children) WriteElement(child, node);
}

}  // namespace

Result<XmlElement> XmlElement::Parse(std::string_view document) {
    // Without `parse_fragment`, the parser ignores text outside the root element. The check for siblings needs this
    // text.
    pugi::xml_document parsed;
    const auto outcome =
        parsed.load_buffer(document.data(), document.size(), pugi::parse_default | pugi::parse_fragment);
    if (!outcome) return Failure{Format("malformed XML at byte {0}: {1}", outcome.offset, outcome.description())};
    const pugi::xml_node root = parsed.document_element();
    // A second root or stray text shows up as a sibling of the first element. Comments,
    // declarations and white space do not, because `parse_default` drops them.
    if (!root || root.previous_sibling() || root.next_sibling()) return Failure{"the XML has no single root element"};

    XmlElement element;
    if (const Status status = ReadElement(root, element, 1); !status) return Failure{status.Error()};
    return element;
}

std::optional<std::string> XmlElement::Attribute(std::string_view attributeName) const {
    for (const auto& [candidate, value] : attributes) {
        if (candidate == attributeName) return value;
    }
    return std::nullopt;
}

const XmlElement* XmlElement::Child(std::string_view childName) const {
    const auto found = std::ranges::find(children, childName, &XmlElement::name);
    // The pointer leads into `children`, so it becomes invalid when that vector reallocates or is
    // destroyed.
    return found == children.end() ? nullptr : &*found;
}

std::string XmlElement::ToString() const {
    pugi::xml_document document;
    WriteElement(*this, document);
    std::ostringstream written;
    document.save(written, "", pugi::format_raw | pugi::format_no_declaration);
    return written.str();
}
