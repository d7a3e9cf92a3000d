#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

namespace Qelt::Chat {

/// A login by SCRAM (RFC 5802): it proves to the server that we know the password, without showing it, and to us that
/// the server knows it too. The messages are plain text, which the stream carries as Base64.
class Scram {
public:
    /// The mechanism is SCRAM-SHA-1, SCRAM-SHA-256 or SCRAM-SHA-512. No nonce may be used a second time.
    Scram(std::string mechanism, std::string_view userName, std::string password, std::string nonce);

    std::string Opening() const;
    /// Nothing if the challenge is no answer to the opening, or a second one.
    std::optional<std::string> Answer(std::string_view challenge);
    /// Whether the server's last word could only come from one that knows the password. For after `Answer`.
    bool IsGenuine(std::string_view lastWord) const;

private:
    Bytes Sign(ByteView key, std::string_view text) const;

    const std::string mechanism_;
    const std::string password_;
    const std::string nonce_;
    const std::string bareOpening_;
    Bytes serverSignature_;
};

}  // namespace Qelt::Chat
