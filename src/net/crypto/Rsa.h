#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

namespace Crypto {

/// RSA encryption with OAEP padding (SHA-1), and RSA signatures. Keys are XML documents with the root `RSAKeyValue`.
/// Thread-safe. If encryption or decryption fails, logs an error and returns nothing.
class Rsa {
public:
    struct KeyPair {
        std::string xmlKeys;  ///< The private key.
        std::string xmlPublicKey;
    };

    /// Generates a key pair with 1024 bits, the size that the servers use.
    static KeyPair Key();

    static std::optional<Bytes> Encrypt(const std::string& xmlPublicKey, ByteView data);
    static std::optional<Bytes> Decrypt(const std::string& xmlPrivateKey, ByteView data);

    /// Converts the text to little-endian UTF-16, encrypts it and returns Base64.
    static std::optional<std::string> Encrypt(const std::string& xmlPublicKey, std::string_view text);
    static std::optional<std::string> Decrypt(const std::string& xmlPrivateKey, std::string_view base64);

    /// Signs the SHA-256 digest of `data` with PKCS #1 v1.5 padding. Throws if the key is invalid.
    static Bytes Sign(const std::string& xmlPrivateKey, ByteView data);
    /// True if `Sign` made the signature for `data` with the matching private key. Throws if the key is invalid.
    static bool Verify(const std::string& xmlPublicKey, ByteView data, ByteView signature);

    /// True if the document is a public key. Throws if its XML or Base64 is malformed.
    static bool CheckIsPub(const std::string& xml);
    /// True if the document is a private key. Throws if its XML or Base64 is malformed.
    static bool CheckIsKey(const std::string& xml);
};

}  // namespace Crypto
