#pragma once

#include <optional>

#include "net/tcp/IIOCP.h"

namespace Net::Tcp::Common {

/// Reads one message of the key exchange. Leaves all later bytes in the socket, for the connection. If the message is
/// invalid, logs an error and calls `IOCPClose`. Start the reader with `IOCPConn::Start`.
class KeyReader : public IIOCP {
public:
    static constexpr int32_t kMaxMessageSize = 4096;

    SocketPtr Socket() const final { return socket_; }
    void IOCPInitialize(ReceiveContext& context) final;
    bool IOCPReceived(ReceiveContext& context) final;

    /// True after the message was read or refused.
    bool IsDone() const { return readState_ == ReadState::Done; }

protected:
    explicit KeyReader(SocketPtr socket) : socket_(std::move(socket)) {}

    /// Returns the key in the message. Returns nothing and logs an error if decrypting fails.
    virtual std::optional<Bytes> Decrypt(ByteView cipherText) = 0;

    /// Called with a key of the right length. The implementation takes over the socket.
    virtual void Accept(ByteView key) = 0;

private:
    enum class ReadState { Head, Body, Done };

    bool ReadHead(ReceiveContext& context);
    void ReadBody(ByteView cipherText);

    const SocketPtr socket_;
    ReadState readState_ = ReadState::Head;
};

}  // namespace Net::Tcp::Common
