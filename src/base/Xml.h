#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"

/// An XML element with all it holds. Comments and declarations are dropped; no outside entity is ever fetched.
struct XmlElement {
    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;

    /// The text directly inside the element. It is written before the children.
    std::string text;
    std::vector<XmlElement> children;

    /// The root of a document; fails on malformed or too deeply nested text.
    static Result<XmlElement> Parse(std::string_view document);

    std::optional<std::string> Attribute(std::string_view attributeName) const;

    /// The first child of that name, if there is one.
    const XmlElement* Child(std::string_view childName) const;

    /// On one line, without a declaration.
    std::string ToString() const;
};
