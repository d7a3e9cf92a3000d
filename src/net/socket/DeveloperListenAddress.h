#pragma once

#include "net/socket/IPAddress.h"

namespace Net {

/// The address of the ports that show the log and the screen to developers: "developer_listen_address" in the build
/// configuration, or the loopback address by default.
IPAddress DeveloperListenAddress();

}  // namespace Net
