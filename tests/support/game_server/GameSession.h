#pragma once

#include <memory>

#include "net/transport/IConnection.h"
#include "protocol/codec/MessageView.h"

/// A client's connection to the `TestGameServer`. Any thread may send.
class GameSession {
public:
    explicit GameSession(std::shared_ptr<Net::Common::IConnection> connection) : connection_(std::move(connection)) {}

    /// The id of the logged-in character, or 0. Used by the server's scripts.
    int64_t playerID = 0;

    bool IsOpen() const { return connection_->Running(); }
    void Send(ProtoBuf::MessageView message);
    void Cut() { connection_->Close(); }

    /// Sends a valid frame with any body, even one that is too short for an id.
    void SendBody(ByteView body) { connection_->Send(body); }
    void SendUnknownId();

    /// Sends the id of the class, followed by bytes that cannot be decoded.
    void SendBroken(const ProtoBuf::TypeInfo& type);

    /// Sends a length prefix without a frame.
    void SendLength(int32_t length);

private:
    const std::shared_ptr<Net::Common::IConnection> connection_;
};
