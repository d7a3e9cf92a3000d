#include "net/tcp/AesKeyIVRsa.h"

#include <utility>

#include "base/Log.h"
#include "net/crypto/Rsa.h"
#include "net/tcp/AesKeyIV.h"
#include "net/tcp/IOCPConn.h"
#include "net/tcp/TCPConnection.h"

namespace Net::Tcp::Common {

using namespace Net::Common;

AesKeyIVRsa::AesKeyIVRsa(SocketPtr socket, std::shared_ptr<IHandlerServer> handler, std::shared_ptr<IPack> pack,
                         std::string rsaKey, uint8_t cccFlag)
    : KeyReader(std::move(socket)),
      handler_(std::move(handler)),
      pack_(std::move(pack)),
      rsaKey_(std::move(rsaKey)),
      cccFlag_(cccFlag) {}

void AesKeyIVRsa::IOCPClose() { IOCPConn::Close(Socket()); }

std::optional<Bytes> AesKeyIVRsa::Decrypt(ByteView cipherText) {
    auto key = Crypto::Rsa::Decrypt(rsaKey_, cipherText);
    if (!key) Log::Error("Rsa Decrypt Error");
    return key;
}

void AesKeyIVRsa::Accept(ByteView clientKey) {
    const Bytes connectionKey = AesKeyIV::GenKeyIV();
    AesKeyIV::SendAesKeyIVAes(Socket(), clientKey, connectionKey);
    const auto newConnection = [&](std::shared_ptr<IHandlerMessage> handler, CloseCallback whenClosed) {
        return std::make_shared<TCPConnection>(Socket(), std::move(handler), pack_, std::move(whenClosed),
                                               connectionKey, cccFlag_);
    };
    if (!handler_->HandleAcceptConnected(newConnection)) IOCPClose();
}

}  // namespace Net::Tcp::Common
