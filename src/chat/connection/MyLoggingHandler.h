#pragma once

#include <string>

#include "base/Bytes.h"
#include "base/Format.h"
#include "chat/connection/ChannelHandler.h"

namespace ConsoleClient {

/// Traces a connection in the chat's log.
class MyLoggingHandler : public Qelt::Chat::ChannelHandler {
public:
    using Context = Qelt::Chat::ChannelContext;

    void ChannelRead(const Context& ctx, std::string_view message) override;
    void WriteAsync(const Context& ctx, std::string_view message) override;

    /// A line of the trace. It shows nothing of the authentication, and no room's password.
    static std::string Format(const Context& ctx, std::string_view eventName, ByteView data);
    /// The lines of events that carry no data of the wire. They name the channel.
    static std::string Format(const Context& ctx, std::string_view eventName);
    static std::string Format(const Context& ctx, std::string_view eventName, const FormatArgument& arg);
};

}  // namespace ConsoleClient
