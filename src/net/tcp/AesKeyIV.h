#pragma once

#include <string>

#include "net/socket/AsyncSocket.h"

namespace Net::Tcp::Common {

/// The two messages of the key exchange. The client sends a random key, encrypted with the server's public key. The
/// server answers with the connection's key, encrypted with the client's key.
class AesKeyIV {
public:
    static constexpr size_t KeyIVLen = 16;

    static Bytes GenKeyIV();

    /// Sends the client's key `kiv`, encrypted with the server's public key. Does nothing if the socket is not
    /// connected. Closes the socket and throws if the encryption fails.
    static void SendAesKeyIVRsa(const SocketPtr& socket, const std::string& rsaPub, ByteView kiv);

    /// Sends the server's answer: the key `kiv`, encrypted with the client's key `aesKIV`. Does nothing if the socket
    /// is not connected.
    static void SendAesKeyIVAes(const SocketPtr& socket, ByteView aesKIV, ByteView kiv);

    static bool Check(ByteView kiv) { return kiv.size() == KeyIVLen; }

    /// Returns the first 16 bytes. Throws if there are fewer.
    static Bytes PraseKey(ByteView keyAndCounter);
    /// Returns the 16 bytes after the key. Throws if there are fewer.
    static Bytes PraseIV(ByteView keyAndCounter);
};

}  // namespace Net::Tcp::Common
