#pragma once

#include <string>

#include "chat/connection/ChannelHandler.h"

namespace ConsoleClient {

/// Traces a connection in the chat's log.
class MyLoggingHandler : public Qelt::Chat::ChannelHandler {
public:
    void ChannelRead(std::string_view message) override;
    void WriteAsync(std::string_view message) override;

    /// A line of the trace. It shows nothing of the authentication, and no room's password.
    static std::string Format(std::string_view eventName, std::string_view xml);
};

}  // namespace ConsoleClient
