#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Qelt::Chat {

struct ChannelContext {
    std::string channel;  ///< "host:port".
};

/// Observes the XML of a connection. Called on the connection's thread.
class ChannelHandler {
public:
    virtual ~ChannelHandler() = default;
    /// Called with an empty message for each received block of bytes, then with each XML element that is now complete.
    virtual void ChannelRead(const ChannelContext& /*ctx*/, std::string_view /*message*/) {}
    virtual void WriteAsync(const ChannelContext& /*ctx*/, std::string_view /*message*/) {}
};

using Pipeline = std::vector<std::shared_ptr<ChannelHandler>>;
/// Creates the handlers of a new connection.
using PipelineHook = Pipeline (*)();

}  // namespace Qelt::Chat
