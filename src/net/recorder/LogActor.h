#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "net/transport/IHandlerMessage.h"

namespace Logger {

/// One viewer of the log port. Any thread may use it, but no listener of the log: a send that fails is logged.
class LogActor final : public Net::Common::IHandlerMessage, public std::enable_shared_from_this<LogActor> {
public:
    /// Texts that a viewer sends beyond this number, until somebody reads them, are dropped with one warning.
    static constexpr size_t kMaxUnreadTexts = 1024;
    /// Bytes that a viewer sends beyond this number, until somebody reads them, are dropped with one warning.
    static constexpr size_t kMaxUnreadBytes = size_t{1} << 20;

    /// Sends the record to every viewer, behind "I,".
    static void Log(std::string_view record) { SendToAll("I,", record); }
    /// Sends the record to every viewer, behind "W,".
    static void Waring(std::string_view record) { SendToAll("W,", record); }
    /// Sends the record to every viewer, behind "E,".
    static void Error(std::string_view record) { SendToAll("E,", record); }
    /// `ReadMessages` of every viewer.
    static void LoadMessages(std::vector<std::string>& texts);

    /// Sends nothing without a connection.
    void Send(std::string_view text);
    /// Moves what this viewer has sent to the end of the list, oldest first.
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
