#pragma once

#include <optional>

#include "net/tcp/IIOCP.h"

namespace Net::Tcp::Common {

/// Reads one message of the key exchange and not a byte beyond it, so that the frames behind it wait in the socket for
/// the connection. A message that is unsound is logged and ends in `IOCPClose`. Start it with `IOCPConn::Start`.
class KeyReader : public IIOCP {
public:
    static constexpr int32_t kMaxMessageSize = 4096;

    SocketPtr Socket() const final { return socket_; }
    void IOCPInitialize(ReceiveContext& context) final;
    bool IOCPReceived(ReceiveContext& context) final;

    /// Whether the length and the body have been read, or refused.
    bool IsDone() const { return readState_ == ReadState::Done; }

protected:
    explicit KeyReader(SocketPtr socket) : socket_(std::move(socket)) {}

    /// The key in the message; none, after logging why, when it cannot be read.
    virtual std::optional<Bytes> Decrypt(ByteView cipherText) = 0;

    /// Takes a key of the right length, and with it the socket.
    virtual void Accept(ByteView key) = 0;

private:
    enum class ReadState { Head, Body, Done };

    bool ReadHead(ReceiveContext& context);
    void ReadBody(ByteView cipherText);

    const SocketPtr socket_;
    ReadState readState_ = ReadState::Head;
};

}  // namespace Net::Tcp::Common
