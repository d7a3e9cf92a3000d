#pragma once

#include <unistd.h>

#include "net/socket/IPAddress.h"

/// An address of this machine that no other test's process has, so that a fixed port is free on it.
inline Net::IPAddress OwnLoopback() {
    const pid_t process = getpid();
    return {Net::AddressFamily::IPv4,
            {127, static_cast<uint8_t>(1 + (process >> 16)), static_cast<uint8_t>(process >> 8),
             static_cast<uint8_t>(process)}};
}
