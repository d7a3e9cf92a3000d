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
    // If the socket is closed, the client has cancelled the connect. This is not an error.
    if (!IsDone() && Socket()->IsOpen()) Log::Error("The server ended the connection during the key exchange");
    handleClose_();
}

std::optional<Bytes> AesKeyIVAes::Decrypt(ByteView cipherText) {
    return Crypto::AesDecryptor(keyIV_, keyIV_).Decrypt(cipherText);
}

}  // namespace Net::Tcp::Common
