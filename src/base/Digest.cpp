/*
 * Computes digests and checksums of byte data and draws random bytes; both digests go through one
 * helper, and a library failure in a digest or the random generator becomes a std::runtime_error.
 */
#include "base/Digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <stdexcept>

namespace {

Bytes Compute(const EVP_MD* method, ByteView data) {
    // EVP_Digest writes the method's full digest, 16 bytes for MD5 and 32 for SHA-256, so the
    // buffer needs that size first.
    Bytes digest(EVP_MD_get_size(method));
    if (!EVP_Digest(data.data(), data.size(), digest.data(), nullptr, method, nullptr)) {
        throw std::runtime_error("the digest is not available");
    }
    return digest;
}

}  // namespace

Bytes Digest::Md5(ByteView data) { return Compute(EVP_md5(), data); }
Bytes Digest::Sha256(ByteView data) { return Compute(EVP_sha256(), data); }

Bytes SecureRandomBytes(size_t count) {
    Bytes bytes(count);
    if (RAND_bytes_ex(nullptr, bytes.data(), count, 0) != 1) throw std::runtime_error("no secure random numbers");
    return bytes;
}

uint32_t Digest::Crc32(ByteView data) { return crc32_z(0, data.data(), data.size()); }
