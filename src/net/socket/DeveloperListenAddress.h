#pragma once

#include "net/socket/IPAddress.h"

namespace Net {

/// Where the ports for developers listen: "developer_listen_address" of the build configuration. They show the log and
/// the screen, so unless it says otherwise only this machine reaches them.
IPAddress DeveloperListenAddress();

}  // namespace Net
