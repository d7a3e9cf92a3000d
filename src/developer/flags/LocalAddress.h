#pragma once

#include <span>
#include <string>

#include "engine/tasks/Task.h"
#include "net/socket/IPAddress.h"

/// Finds the device's own network address, which the developers' tools show.
namespace Qelt::LocalAddress {

/// Returns the first IPv4 address that starts with "172." or "192.". If there is none, returns all IPv4 addresses, each
/// after a space.
std::string Choose(std::span<const Net::IPAddress> addresses);

/// Resolves the device's host name and calls `Choose`. Returns an empty text if the name cannot be resolved. Blocks
/// until the search is finished.
std::string LookUp();
/// Like `LookUp`, but on a worker thread. Starts at the end of the frame.
TaskOf<std::string> LookUpInBackground();

}  // namespace Qelt::LocalAddress
