#pragma once

#include "net/socket/IPAddress.h"

namespace Net {

/// The address on which the client listens for developers' programs that show its log or its screen. It is
/// "developer_listen_address" in the build configuration, or the loopback address by default.
IPAddress DeveloperListenAddress();

}  // namespace Net
