#pragma once

#include <functional>

#include "net/transport/ReceiveContext.h"

namespace Net::Tcp::Common {

/// Splits the received bytes into frames. Calls `push` with the body of each complete frame, moves the rest to the
/// start of the buffer and sets the range for the next receive. The buffer grows only with received bytes, not with the
/// length that a prefix claims. Throws if a length is negative or above `kMaxFrameSize`.
void SplitPack(Net::Common::ReceiveContext& context, const std::function<void(ByteView body)>& push);

}  // namespace Net::Tcp::Common
