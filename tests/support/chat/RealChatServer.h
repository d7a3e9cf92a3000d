#pragma once

#include "tests/support/ChildProcess.h"

/// The server of scripts/chat-server on a free port, ready when it is made.
class RealChatServer {
public:
    RealChatServer();

    int Port() const { return port_; }
    /// Makes a client trust this server.
    std::filesystem::path ConfigFile() const { return folder_ / "config.json"; }

    void Kill() { process_.reset(); }
    /// Starts the server on its port, with what it had stored. False if the port is taken.
    bool Start();

private:
    TemporaryFolder folder_;
    int port_ = 0;
    std::optional<ChildProcess> process_;
};
