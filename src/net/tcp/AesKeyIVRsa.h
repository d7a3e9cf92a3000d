#pragma once

#include <string>

#include "net/tcp/KeyReader.h"
#include "net/transport/IHandlerServer.h"

namespace Net::Tcp::Common {

/// The server's side of the key exchange: reads the client's key, sends the answer and adds the new connection to the
/// server's registry.
class AesKeyIVRsa final : public KeyReader {
public:
    AesKeyIVRsa(SocketPtr socket, std::shared_ptr<Net::Common::IHandlerServer> handler,
                std::shared_ptr<Net::Common::IPack> pack, std::string rsaKey, uint8_t cccFlag);

    void IOCPClose() override;

private:
    std::optional<Bytes> Decrypt(ByteView cipherText) override;
    void Accept(ByteView clientKey) override;

    const std::shared_ptr<Net::Common::IHandlerServer> handler_;
    const std::shared_ptr<Net::Common::IPack> pack_;
    const std::string rsaKey_;
    const uint8_t cccFlag_;
};

}  // namespace Net::Tcp::Common
