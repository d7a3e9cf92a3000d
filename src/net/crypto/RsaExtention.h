#pragma once

#include <optional>
#include <string>

#include "net/crypto/RsaParameters.h"

namespace Crypto {

/// Converts RSA keys from and to XML documents. The root is `RSAKeyValue`, and each number of the key is an element
/// with Base64 text. Error texts never contain the key.
class RsaExtention {
public:
    /// Ignores unknown elements. Throws if the root is not `RSAKeyValue`, or if the XML or Base64 is malformed.
    static RsaParameters fromXmlString(const std::string& xml);

    /// Like `fromXmlString`, but returns nothing if the root is not `RSAKeyValue`.
    static std::optional<RsaParameters> TryFromXmlString(const std::string& xml);

    /// Throws if a number that must be written is missing in the key.
    static std::string toXmlString(const RsaParameters& key, bool includePrivateParameters);
};

}  // namespace Crypto
