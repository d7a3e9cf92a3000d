#pragma once

#include "tests/support/ChildProcess.h"
#include "tests/support/OwnPort.h"

/// Runs the server of scripts/chat-server on a free port. The constructor returns when the server is ready.
class RealChatServer {
public:
    RealChatServer() { Start(); }

    int Port() const { return port_.Number(); }
    /// A configuration file with which clients trust this server.
    std::filesystem::path ConfigFile() const { return folder_ / "config.json"; }

    void Kill() { process_.reset(); }
    /// Starts the server again on its port, with its stored data.
    void Start();

private:
    TemporaryFolder folder_;
    const OwnPort port_;
    std::optional<ChildProcess> process_;
};
