#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

namespace Crypto {

/// RSA with OAEP padding (SHA-1) over keys written as `RSAKeyValue` documents. Any thread may use it.
/// Encrypting and decrypting never throw: whatever goes wrong is logged, and the result is none.
class Rsa {
public:
    struct KeyPair {
        std::string xmlKeys;  ///< The private key.
        std::string xmlPublicKey;
    };

    /// A new pair of 1024 bits, the size that the servers use.
    static KeyPair Key();

    static std::optional<Bytes> Encrypt(const std::string& xmlPublicKey, ByteView data);
    static std::optional<Bytes> Decrypt(const std::string& xmlPrivateKey, ByteView data);

    /// The text is encrypted as little-endian UTF-16, and the cipher text written as Base64.
    static std::optional<std::string> Encrypt(const std::string& xmlPublicKey, std::string_view text);
    static std::optional<std::string> Decrypt(const std::string& xmlPrivateKey, std::string_view base64);

    /// Signs the SHA-256 digest, padded as in PKCS #1 v1.5. Throws at a key that cannot be used.
    static Bytes Sign(const std::string& xmlPrivateKey, ByteView data);
    /// Whether the signature is that of `Sign` for the data and the pair's private key. Throws at a key that cannot be
    /// used.
    static bool Verify(const std::string& xmlPublicKey, ByteView data, ByteView signature);

    /// Whether the key has just the public numbers. Throws at broken XML or Base64.
    static bool CheckIsPub(const std::string& xml);
    /// Whether the key has all eight numbers. Throws at broken XML or Base64.
    static bool CheckIsKey(const std::string& xml);
};

}  // namespace Crypto
