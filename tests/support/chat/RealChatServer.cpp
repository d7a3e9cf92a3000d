#include "tests/support/chat/RealChatServer.h"

#include "base/Strings.h"
#include "tests/support/RawPeer.h"
#include "tests/support/RunningProgram.h"

RealChatServer::RealChatServer() {
    // Another test may take a free port before the server does.
    for (int attempt = 0; attempt < 5; ++attempt) {
        port_ = RawListener().Port();
        if (Start()) return;
    }
    throw std::runtime_error("The chat server found no port: " + process_->Log());
}

bool RealChatServer::Start() {
    // A test that crashes takes the server with it.
    process_.emplace(std::vector<std::string>{"setpriv", "--pdeathsig", "KILL", InScripts("chat-server"),
                                              folder_.Path(), std::to_string(port_)});
    if (!process_->AwaitLog("Activated service 'c2s' on ")) {
        throw std::runtime_error("The chat server did not start: " + process_->Log());
    }
    return Strings::Contains(process_->Log(), "'c2s' on [127.0.0.1]");
}
