#pragma once

#include <string>

#include "base/Bytes.h"

struct ssl_st;

namespace Qelt::Chat {

/// The client's side of a TLS connection, without the socket. The first `Encrypt` begins the handshake.
class TlsSession {
public:
    /// The server's certificate must be trusted and valid for `domain`.
    explicit TlsSession(const std::string& domain);
    ~TlsSession();
    TlsSession(const TlsSession&) = delete;
    TlsSession& operator=(const TlsSession&) = delete;

    /// Accepts the next bytes from the socket and returns the text of the TLS records that are now complete. Throws if
    /// the handshake or the decryption fails.
    std::string Decrypt(ByteView received);
    /// Encrypts the text. During the handshake, queues the text instead.
    void Encrypt(std::string_view text);
    /// Removes and returns the bytes to write to the socket.
    std::string TakeOutput();
    /// True after the server has announced that it sends no more text.
    bool HasEnded() const;

private:
    void ThrowIfFailed(int result) const;

    ssl_st* const ssl_;
    std::string unencrypted_;
};

}  // namespace Qelt::Chat
