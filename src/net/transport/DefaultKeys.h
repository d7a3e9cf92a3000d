#pragma once

#include <string>

namespace Net::Common {

/// The default public key for clients: "default_rsa_pub" in the build configuration.
std::string DefaultPublicKey();
/// The default private key for servers: "default_rsa_key" in the build configuration.
std::string DefaultPrivateKey();

/// Returns `key`, or the default key if `key` is empty. Throws if the result is not a public key. The error text does
/// not contain the key.
std::string CheckedPublicKey(const std::string& key);
/// Like `CheckedPublicKey`, but for a private key.
std::string CheckedPrivateKey(const std::string& key);

}  // namespace Net::Common
