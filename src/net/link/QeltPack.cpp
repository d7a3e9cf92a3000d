#include "net/link/QeltPack.h"

#include "net/transport/NetHelper.h"
#include "net/transport/SpareBuffers.h"

namespace Qelt {

Bytes QeltPack::Encode(ByteView message, Crypto::AesEncryptor& encryptor, int, uint8_t) {
    Bytes frame = Helper::NetHelper::WithLengthPrefix(message);
    encryptor.EncryptInPlace(std::span(frame).last(message.size()));
    return frame;
}

Bytes QeltPack::Decode(ByteView body, Crypto::AesDecryptor& decryptor, int) {
    Bytes message = Net::Common::SpareBuffers::Take(body.size());
    decryptor.DecryptInto(body, message);
    return message;
}

}  // namespace Qelt
