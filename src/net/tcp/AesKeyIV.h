#pragma once

#include <string>

#include "net/socket/AsyncSocket.h"

namespace Net::Tcp::Common {

/// The two messages of the key exchange. The client sends a random key under the server's public key; the server
/// answers with the connection's key under the client's.
class AesKeyIV {
public:
    static constexpr size_t KeyIVLen = 16;

    static Bytes GenKeyIV();

    /// The client's message; nothing without a connected socket. Closes the socket and throws when the key is unusable.
    static void SendAesKeyIVRsa(const SocketPtr& socket, const std::string& rsaPub, ByteView kiv);

    /// The server's answer: `kiv` under the client's key `aesKIV`; nothing without a connected socket.
    static void SendAesKeyIVAes(const SocketPtr& socket, ByteView aesKIV, ByteView kiv);

    static bool Check(ByteView kiv) { return kiv.size() == KeyIVLen; }

    /// The first half of 32 bytes that hold a key and then a counter. Throws when it is missing.
    static Bytes PraseKey(ByteView keyAndCounter);
    /// The second half of 32 bytes that hold a key and then a counter. Throws when it is missing.
    static Bytes PraseIV(ByteView keyAndCounter);
};

}  // namespace Net::Tcp::Common
