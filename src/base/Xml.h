#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"

/// An XML element with its content. Comments and declarations are dropped; external entities are never loaded.
struct XmlElement {
    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;

    /// All text directly inside the element. `ToString` writes it before the children.
    std::string text;
    std::vector<XmlElement> children;

    /// Returns the root element. Fails if the document is malformed or nested too deeply.
    static Result<XmlElement> Parse(std::string_view document);

    std::optional<std::string> Attribute(std::string_view attributeName) const;

    /// Returns the first child with this name, or null.
    const XmlElement* Child(std::string_view childName) const;

    /// Adds no line breaks and no XML declaration.
    std::string ToString() const;
};
