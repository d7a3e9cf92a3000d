#pragma once

#include <string>

namespace Net::Common {

/// The public key for clients that bring none: "default_rsa_pub" of the build configuration.
std::string DefaultPublicKey();
/// The private key for servers that bring none: "default_rsa_key" of the build configuration.
std::string DefaultPrivateKey();

/// The key, or the default one for the empty text. Throws for a key that is not a public one, and never quotes it.
std::string CheckedPublicKey(const std::string& key);
/// The key, or the default one for the empty text. Throws for a key that is not a private one, and never quotes it.
std::string CheckedPrivateKey(const std::string& key);

}  // namespace Net::Common
