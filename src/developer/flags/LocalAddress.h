#pragma once

#include <span>
#include <string>

#include "engine/tasks/Task.h"
#include "net/socket/IPAddress.h"

/// The device's own address, as the developer displays show it.
namespace Qelt::LocalAddress {

/// The first IPv4 address that begins with "172." or "192."; without one, all the other IPv4 addresses, each after a
/// space.
std::string Choose(std::span<const Net::IPAddress> addresses);

/// Chooses among the addresses of the device's host name; empty if that cannot be resolved. It blocks while the
/// resolver works.
std::string LookUp();
/// Looks the address up on a worker, from the end of this frame on.
TaskOf<std::string> LookUpInBackground();

}  // namespace Qelt::LocalAddress
