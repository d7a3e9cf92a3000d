#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Qelt::Chat {

struct ChannelContext {
    std::string channel;  ///< The connection in words: "host:port".
};

/// Sees the XML of a connection pass, an element at a time, on the connection's thread.
class ChannelHandler {
public:
    virtual ~ChannelHandler() = default;
    /// The message is empty when data have come that may be only a piece of an element.
    virtual void ChannelRead(const ChannelContext& /*ctx*/, std::string_view /*message*/) {}
    virtual void WriteAsync(const ChannelContext& /*ctx*/, std::string_view /*message*/) {}
};

using Pipeline = std::vector<std::shared_ptr<ChannelHandler>>;
/// Makes the handlers of each new connection.
using PipelineHook = Pipeline (*)();

}  // namespace Qelt::Chat
