#pragma once

#include "tests/support/ChildProcess.h"
#include "tests/support/OwnPort.h"

/// The server of scripts/chat-server on a free port, ready when it is made.
class RealChatServer {
public:
    RealChatServer() { Start(); }

    int Port() const { return port_.Number(); }
    /// Makes a client trust this server.
    std::filesystem::path ConfigFile() const { return folder_ / "config.json"; }

    void Kill() { process_.reset(); }
    /// Starts the server on its port again, with what it had stored.
    void Start();

private:
    TemporaryFolder folder_;
    const OwnPort port_;
    std::optional<ChildProcess> process_;
};
