#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "net/transport/IHandlerMessage.h"

namespace Logger {

/// A viewer: one connection to the log port, through which a developer's program receives the log. Thread-safe. Do not
/// call it from a log listener, because that can deadlock.
class LogActor final : public Net::Common::IHandlerMessage, public std::enable_shared_from_this<LogActor> {
public:
    // The limits for a viewer's texts that `ReadMessages` has not returned yet. Further texts are dropped, and one
    // warning is logged.

    static constexpr size_t kMaxUnreadTexts = 1024;
    static constexpr size_t kMaxUnreadBytes = size_t{1} << 20;

    // `Log`, `Waring` and `Error` send a log record to all viewers, with a prefix for the level.

    static void Log(std::string_view record) { SendToAll("I,", record); }
    static void Waring(std::string_view record) { SendToAll("W,", record); }
    static void Error(std::string_view record) { SendToAll("E,", record); }

    /// Appends the unread texts of all viewers to `texts`.
    static void LoadMessages(std::vector<std::string>& texts);

    /// Does nothing without a connection.
    void Send(std::string_view text);
    /// Appends the unread texts of the viewer to `texts`, oldest first.
    void ReadMessages(std::vector<std::string>& texts);

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override;
    void HandleConnected(bool) override {}
    void Handle(Bytes message) override;
    void HandleDisconnected() override {}
    void HandleClose() override;

private:
    static void SendToAll(std::string_view prefix, std::string_view record);

    /// The viewer's address and port.
    std::string key_;

    std::mutex mutex_;
    std::weak_ptr<Net::Common::IConnection> connection_;
    std::vector<std::string> unread_;
    size_t unreadBytes_ = 0;
    bool warnedOfDropping_ = false;
};

}  // namespace Logger
