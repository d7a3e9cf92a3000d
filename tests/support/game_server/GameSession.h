#pragma once

#include <memory>

#include "net/transport/IConnection.h"
#include "protocol/codec/MessageView.h"

/// One client as the `TestGameServer` sees it. Any thread may send.
class GameSession {
public:
    explicit GameSession(std::shared_ptr<Net::Common::IConnection> connection) : connection_(std::move(connection)) {}

    /// The character that is logged in, or 0. For the server's scripts.
    int64_t playerID = 0;

    bool IsOpen() const { return connection_->Running(); }
    void Send(ProtoBuf::MessageView message);
    void Cut() { connection_->Close(); }

    /// Sends a sound frame around any body, even one too short for an id.
    void SendBody(ByteView body) { connection_->Send(body); }
    void SendUnknownId();

    /// Sends the id of the class in front of bytes that do not decode.
    void SendBroken(const ProtoBuf::TypeInfo& type);

    /// Sends a length prefix and no frame.
    void SendLength(int32_t length);

private:
    const std::shared_ptr<Net::Common::IConnection> connection_;
};
