#include "net/tcp/AesKeyIVAes.h"

#include <utility>

#include "base/Log.h"
#include "net/crypto/AesDecryptor.h"

namespace Net::Tcp::Common {

AesKeyIVAes::AesKeyIVAes(SocketPtr socket, std::function<void(ByteView key)> handleConnected,
                         std::function<void()> handleClose, Bytes kiv)
    : KeyReader(std::move(socket)),
      handleConnected_(std::move(handleConnected)),
      handleClose_(std::move(handleClose)),
      keyIV_(std::move(kiv)) {}

void AesKeyIVAes::IOCPClose() {
    // Do not log an error if this side has closed the socket, because the connect was then cancelled.
    if (!IsDone() && Socket()->IsOpen()) Log::Error("The server ended the connection during the key exchange");
    handleClose_();
}

std::optional<Bytes> AesKeyIVAes::Decrypt(ByteView cipherText) {
    return Crypto::AesDecryptor(keyIV_, keyIV_).Decrypt(cipherText);
}

}  // namespace Net::Tcp::Common
