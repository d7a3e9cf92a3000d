#pragma once

#include <optional>
#include <string>

#include "net/crypto/RsaParameters.h"

namespace Crypto {

/// Keys as `RSAKeyValue` documents: one element of Base64 for each number. No error quotes the document.
class RsaExtention {
public:
    /// Elements may come in any order; unknown ones are ignored. Throws at another root, broken XML or broken Base64.
    static RsaParameters fromXmlString(const std::string& xml);

    /// As `fromXmlString`, but nothing at another root.
    static std::optional<RsaParameters> TryFromXmlString(const std::string& xml);

    /// Throws when a number that is asked for is missing.
    static std::string toXmlString(const RsaParameters& key, bool includePrivateParameters);
};

}  // namespace Crypto
