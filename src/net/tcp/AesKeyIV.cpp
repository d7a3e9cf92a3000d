#include "net/tcp/AesKeyIV.h"

#include <stdexcept>

#include "base/Digest.h"
#include "net/crypto/AesEncryptor.h"
#include "net/crypto/Rsa.h"
#include "net/tcp/IOCPConn.h"
#include "net/transport/NetHelper.h"

namespace Net::Tcp::Common {
namespace {

Bytes BlockAt(ByteView bytes, size_t offset) {
    if (bytes.size() < offset + AesKeyIV::KeyIVLen) throw std::out_of_range("Too few bytes for a key and a counter");
    return ToBytes(bytes.subspan(offset, AesKeyIV::KeyIVLen));
}

}  // namespace

Bytes AesKeyIV::GenKeyIV() { return SecureRandomBytes(KeyIVLen); }

void AesKeyIV::SendAesKeyIVRsa(const SocketPtr& socket, const std::string& rsaPub, ByteView kiv) {
    if (!socket || !socket->Connected()) return;
    const auto cipherText = Crypto::Rsa::Encrypt(rsaPub, kiv);
    if (!cipherText) {
        IOCPConn::Close(socket);
        throw std::runtime_error("Rsa Encrypt error");
    }
    socket->Send(Helper::NetHelper::WithLengthPrefix(*cipherText));
}

void AesKeyIV::SendAesKeyIVAes(const SocketPtr& socket, ByteView aesKIV, ByteView kiv) {
    if (!socket || !socket->Connected()) return;
    socket->Send(Helper::NetHelper::WithLengthPrefix(Crypto::AesEncryptor(aesKIV, aesKIV).Encrypt(kiv)));
}

Bytes AesKeyIV::PraseKey(ByteView keyAndCounter) { return BlockAt(keyAndCounter, 0); }

Bytes AesKeyIV::PraseIV(ByteView keyAndCounter) { return BlockAt(keyAndCounter, KeyIVLen); }

}  // namespace Net::Tcp::Common
