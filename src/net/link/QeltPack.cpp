/*
 * Encodes a message by putting its length in front and encrypting in place only the bytes after
 * it, so the prefix stays readable.
 */
#include "net/link/QeltPack.h"

#include "net/transport/NetHelper.h"

namespace Qelt {

Bytes QeltPack::Encode(ByteView message, Crypto::AesEncryptor& encryptor, int, uint8_t) {
    Bytes frame = Helper::NetHelper::WithLengthPrefix(message);
    encryptor.EncryptInPlace(std::span(frame).last(message.size()));
    return frame;
}

Bytes QeltPack::Decode(ByteView body, Crypto::AesDecryptor& decryptor, int) { return decryptor.Decrypt(body); }

}  // namespace Qelt
