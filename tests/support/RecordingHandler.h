#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

#include "net/transport/IConnection.h"
#include "net/transport/IHandlerMessage.h"

/// Keeps what the transport tells it, from any thread.
class RecordingHandler : public Net::Common::IHandlerMessage {
public:
    /// Runs after `HandleConnected` has been recorded. Set it before connecting.
    std::function<void(Net::Common::IConnection&)> whenConnected;
    /// Runs after a message has been recorded. Set it before connecting.
    std::function<void(Net::Common::IConnection&, const Bytes&)> whenMessage;

    /// Every call but `Handle`, in order: "Initialize Connected Disconnected Close"; "Failed" is a failed connect.
    std::string Calls() const;
    std::vector<Bytes> Messages() const;
    std::shared_ptr<Net::Common::IConnection> Connection() const;

    /// Gives the calls so far when patience runs out.
    std::string WaitForCall(std::string_view name) const;
    /// Gives the messages so far when patience runs out.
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
