#pragma once

#include <functional>

#include "net/tcp/KeyReader.h"

namespace Net::Tcp::Common {

/// The client's side of the key exchange: reads the server's answer.
class AesKeyIVAes final : public KeyReader {
public:
    /// `kiv` is the key that the client has sent. `handleConnected` is called with the connection's key.
    AesKeyIVAes(SocketPtr socket, std::function<void(ByteView key)> handleConnected, std::function<void()> handleClose,
                Bytes kiv);

    void IOCPClose() override;

private:
    std::optional<Bytes> Decrypt(ByteView cipherText) override;
    void Accept(ByteView key) override { handleConnected_(key); }

    const std::function<void(ByteView key)> handleConnected_;
    const std::function<void()> handleClose_;
    const Bytes keyIV_;
};

}  // namespace Net::Tcp::Common
