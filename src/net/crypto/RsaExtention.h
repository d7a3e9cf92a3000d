#pragma once

#include <optional>
#include <string>

#include "net/crypto/RsaParameters.h"

namespace Crypto {

/// Reads and writes keys as XML documents, `RSAKeyValue`: each number is an element with Base64. Error texts never
/// contain the key.
class RsaExtention {
public:
    /// Ignores unknown elements. Throws if the root is not `RSAKeyValue`, or if the XML or Base64 is malformed.
    static RsaParameters fromXmlString(const std::string& xml);

    /// Like `fromXmlString`, but returns nothing if the root is not `RSAKeyValue`.
    static std::optional<RsaParameters> TryFromXmlString(const std::string& xml);

    /// Throws if the key lacks one of the numbers to write.
    static std::string toXmlString(const RsaParameters& key, bool includePrivateParameters);
};

}  // namespace Crypto
