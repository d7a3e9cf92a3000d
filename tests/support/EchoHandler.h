/*
 * Answers each message with the same bytes over the connection it was given.
 */
#pragma once

#include "net/transport/IConnection.h"
#include "net/transport/IHandlerMessage.h"

/// Sends each message back and does not store it.
class EchoHandler final : public Net::Common::IHandlerMessage {
public:
    // Must be called before `Handle`, which uses the connection without a test for null.
    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override { connection_ = connection; }
    void HandleConnected(bool) override {}
    void Handle(Bytes message) override { connection_->Send(message); }
    void HandleDisconnected() override {}
    void HandleClose() override {}

private:
    std::shared_ptr<Net::Common::IConnection> connection_;
};
