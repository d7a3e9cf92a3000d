#pragma once

#include <unistd.h>

#include "net/socket/IPAddress.h"

/// Returns a loopback address that no other test process uses, so that fixed ports are free there.
inline Net::IPAddress OwnLoopback() {
    const pid_t process = getpid();
    return {Net::AddressFamily::IPv4,
            {127, static_cast<uint8_t>(1 + (process >> 16)), static_cast<uint8_t>(process >> 8),
             static_cast<uint8_t>(process)}};
}
