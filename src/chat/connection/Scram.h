#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

namespace Qelt::Chat {

/// The client's side of a SCRAM login (RFC 5802). Client and server prove to each other that they know the password,
/// without sending it. The messages are plain text; the caller encodes them as Base64.
class Scram {
public:
    /// The mechanism is SCRAM-SHA-1, SCRAM-SHA-256 or SCRAM-SHA-512. Use a new random nonce for each login.
    Scram(std::string mechanism, std::string_view userName, std::string password, std::string nonce);

    std::string FirstMessage() const;
    /// Returns nothing if the challenge is invalid, or if an earlier challenge was answered.
    std::optional<std::string> FinalMessage(std::string_view challenge);
    /// True if the message proves that the server knows the password. Call it after `FinalMessage`.
    bool IsServerAuthentic(std::string_view serverFinal) const;

private:
    Bytes Sign(ByteView key, std::string_view text) const;

    const std::string mechanism_;
    const std::string password_;
    const std::string nonce_;
    const std::string firstMessageBare_;
    Bytes serverSignature_;
};

}  // namespace Qelt::Chat
