#pragma once

#include <string>

#include "base/Bytes.h"

struct ssl_st;

namespace Qelt::Chat {

/// The client's side of a TLS connection, without its socket. The first call of `Encrypt` begins the handshake.
class TlsSession {
public:
    /// Accepts only a trusted certificate for `domain`.
    explicit TlsSession(const std::string& domain);
    ~TlsSession();
    TlsSession(const TlsSession&) = delete;
    TlsSession& operator=(const TlsSession&) = delete;

    /// Returns the text in `received`, the next bytes from the socket. Throws if the handshake or the decryption fails.
    std::string Decrypt(ByteView received);
    /// Encrypts the text, after the handshake if that is still running.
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
