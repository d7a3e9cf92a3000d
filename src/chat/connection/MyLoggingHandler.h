#pragma once

#include <string>

#include "base/Bytes.h"
#include "base/Format.h"
#include "chat/connection/ChannelHandler.h"

namespace ConsoleClient {

/// Writes the XML of a connection to the chat's log.
class MyLoggingHandler : public Qelt::Chat::ChannelHandler {
public:
    using Context = Qelt::Chat::ChannelContext;

    void ChannelRead(const Context& ctx, std::string_view message) override;
    void WriteAsync(const Context& ctx, std::string_view message) override;

    /// Returns a log line with the event and the data, but without authentication data and room passwords.
    static std::string Format(const Context& ctx, std::string_view eventName, ByteView data);
    static std::string Format(const Context& ctx, std::string_view eventName);
    static std::string Format(const Context& ctx, std::string_view eventName, const FormatArgument& arg);
};

}  // namespace ConsoleClient
