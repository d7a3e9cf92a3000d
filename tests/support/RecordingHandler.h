#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

#include "net/transport/IConnection.h"
#include "net/transport/IHandlerMessage.h"

/// Records the calls of the transport, from any thread.
class RecordingHandler : public Net::Common::IHandlerMessage {
public:
    /// Called after a successful `HandleConnected` was recorded. Set it before connecting.
    std::function<void(Net::Common::IConnection&)> whenConnected;
    /// Called after a message was recorded. Set it before connecting.
    std::function<void(Net::Common::IConnection&, const Bytes&)> whenMessage;

    /// All calls except `Handle`, in order, such as "Initialize Connected Disconnected Close". "Failed" is a failed
    /// connection.
    std::string Calls() const;
    std::vector<Bytes> Messages() const;
    std::shared_ptr<Net::Common::IConnection> Connection() const;

    /// Waits until `Calls` contains `name`. Returns the calls so far on a time-out.
    std::string WaitForCall(std::string_view name) const;
    /// Waits for `count` messages. Returns the messages so far on a time-out.
    std::vector<Bytes> WaitForMessages(size_t count) const;

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override;
    void HandleConnected(bool connected) override;
    void Handle(Bytes message) override;
    void HandleDisconnected() override { Record("Disconnected"); }
    void HandleClose() override { Record("Close"); }

private:
    void Record(std::string call);

    mutable std::mutex mutex_;
    std::vector<std::string> calls_;
    std::vector<Bytes> messages_;
    std::shared_ptr<Net::Common::IConnection> connection_;
};
