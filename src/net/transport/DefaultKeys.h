#pragma once

#include <string>

namespace Net::Common {

/// The pair for clients and servers that bring no key: "default_rsa_pub" and "default_rsa_key" of the build
/// configuration.
std::string DefaultPublicKey();
std::string DefaultPrivateKey();

/// The key, or the default one for the empty text. They throw for a key of the wrong kind, and never quote it.
std::string CheckedPublicKey(const std::string& key);
std::string CheckedPrivateKey(const std::string& key);

}  // namespace Net::Common
