#pragma once

#include <functional>

#include "net/transport/ReceiveContext.h"

namespace Net::Tcp::Common {

/// Cuts the byte stream into frames after a receive: pushes the body of each complete one, keeps the rest at the start
/// of the buffer and sets the range behind it. The buffer grows with the bytes that have really come, never by what a
/// prefix announces. Throws at a length below 0 or above `kMaxFrameSize`, after the frames before it.
void SplitPack(Net::Common::ReceiveContext& context, const std::function<void(ByteView body)>& push);

}  // namespace Net::Tcp::Common
