/*
 * Translates between XML documents and the number array of `RsaParameters`. Reading and writing
 * use the same table of element names, in which the position of a name is the index of its number.
 * Parsing leaves absent numbers unset and does not judge whether the key is complete, so callers
 * that need a certain kind of key must check that themselves.
 */
#include "net/crypto/RsaExtention.h"

#include <algorithm>
#include <stdexcept>

#include "base/Base64.h"
#include "base/Format.h"
#include "base/Xml.h"

namespace Crypto {
namespace {

constexpr const char* kRootName = "RSAKeyValue";
// The public numbers come first, so `toXmlString` can write a public key by stopping after two
// entries.
constexpr std::array<const char*, RsaParameters::kCount> kNumberNames = {"Modulus", "Exponent", "P",        "Q",
                                                                         "DP",      "DQ",       "InverseQ", "D"};

}  // namespace

RsaParameters RsaExtention::fromXmlString(const std::string& xml) {
    auto key = TryFromXmlString(xml);
    if (!key) throw std::invalid_argument("Invalid XML RSA key.");
    return std::move(*key);
}

std::optional<RsaParameters> RsaExtention::TryFromXmlString(const std::string& xml) {
    const Result<XmlElement> root = XmlElement::Parse(xml);
    if (!root) throw std::invalid_argument("The RSA key is not well-formed XML.");
    if (root->name != kRootName) return std::nullopt;

    RsaParameters key;
    for (const XmlElement& child : root->children) {
        const auto name = std::ranges::find(kNumberNames, child.name);
        if (name == kNumberNames.end()) continue;
        // The elements may come in any order: `DP` always goes to index 4. If an element is
        // repeated, the last one wins.
        auto& number = key.numbers[name - kNumberNames.begin()];
        number = Base64::Decode(child.text);
        if (!number) throw std::invalid_argument(Format("{0} of the RSA key is not Base64.", *name));
    }
    return key;
}

std::string RsaExtention::toXmlString(const RsaParameters& key, bool includePrivateParameters) {
    XmlElement root{.name = kRootName};
    const size_t count = includePrivateParameters ? RsaParameters::kCount : RsaParameters::kPublicCount;
    for (size_t number = 0; number < count; ++number) {
        // A gap stops the export, so no incomplete document is returned. The error names only the
        // missing element.
        if (!key.numbers[number]) throw std::invalid_argument(Format("The RSA key has no {0}.", kNumberNames[number]));
        root.children.push_back({.name = kNumberNames[number], .text = Base64::Encode(*key.numbers[number])});
    }
    return root.ToString();
}

}  // namespace Crypto
