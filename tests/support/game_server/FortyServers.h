#pragma once

#include <vector>

#include "protocol/messages/Login.h"

/// Returns named servers with the ids 1 to 40 in this order. Every thirteenth is unavailable; of the others, every
/// fifth is full and every third crowded.
std::vector<cspb::Server> FortyServers();
