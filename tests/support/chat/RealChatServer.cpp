/*
 * Launches the server process and follows its log until the client service is reported, so `Start`
 * either returns with that service up or throws.
 */
#include "tests/support/chat/RealChatServer.h"

#include "base/Strings.h"
#include "tests/support/RunningProgram.h"

void RealChatServer::Start() {
    // `setpriv` kills the server if the test crashes.
    process_.emplace(std::vector<std::string>{"setpriv", "--pdeathsig", "KILL", InScripts("chat-server"),
                                              folder_.Path(), std::to_string(Port())});
    if (!process_->AwaitLog("Activated service 'c2s' on ")) {
        throw std::runtime_error("The chat server did not start: " + process_->Log());
    }
    // The awaited text stops before the address, so the address needs a check of its own.
    if (!Strings::Contains(process_->Log(), "'c2s' on [127.0.0.1]")) {
        throw std::runtime_error("The chat server did not get its port: " + process_->Log());
    }
}
