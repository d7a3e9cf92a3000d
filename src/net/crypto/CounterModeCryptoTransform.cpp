/*
 * Applies an AES key stream to bytes through OpenSSL's EVP interface. The constructor picks the
 * cipher from the key's length and loads the start counter. From then on the context holds the
 * position in the stream, and both transform methods advance it. Counter mode only XORs the input
 * with the key stream, so the encrypt calls here also decrypt.
 */
#include "net/crypto/CounterModeCryptoTransform.h"

#include <openssl/evp.h>

#include <climits>
#include <stdexcept>

#include "base/Format.h"
#include "net/crypto/OpenSsl.h"

namespace Crypto {
namespace {

const EVP_CIPHER* CipherFor(ByteView key) {
    switch (key.size()) {
        case 16: return EVP_aes_128_ctr();
        case 24: return EVP_aes_192_ctr();
        case 32: return EVP_aes_256_ctr();
        default: throw std::invalid_argument(Format("An AES key has 16, 24 or 32 bytes, not {0}", key.size()));
    }
}

}  // namespace

CounterModeCryptoTransform::CounterModeCryptoTransform(ByteView key, ByteView counter)
    : cipher_(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free) {
    if (counter.size() != kBlockSize) {
        throw std::invalid_argument(
            Format("Counter size must be same as block size (actual: {0}, expected: {1})", counter.size(), kBlockSize));
    }
    CheckOpenSsl(cipher_ && EVP_EncryptInit_ex(cipher_.get(), CipherFor(key), nullptr, key.data(), counter.data()),
                 "Starting a key stream");
}

size_t CounterModeCryptoTransform::TransformBlock(ByteView input, std::span<uint8_t> output) {
    // OpenSSL takes the length as an `int`. The check comes first, so a refused input uses up none
    // of the key stream.
    if (output.size() < input.size() || input.size() > INT_MAX) throw std::length_error("The input is too long");
    if (input.empty()) return 0;
    int written = 0;
    // A call may end inside a block: after a first call with 5 bytes, the next call goes on with
    // the sixth byte of the same key stream block.
    CheckOpenSsl(EVP_EncryptUpdate(cipher_.get(), output.data(), &written, input.data(), input.size()),
                 "Applying a key stream");
    return written;
}

Bytes CounterModeCryptoTransform::TransformFinalBlock(ByteView input) {
    Bytes output(input.size());
    TransformBlock(input, output);
    return output;
}

}  // namespace Crypto
