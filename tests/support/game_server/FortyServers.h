#pragma once

#include <vector>

#include "protocol/messages/Login.h"

/// Returns named servers with the ids 1 to 40 in this order. Servers whose id is a multiple of 13 are unavailable. Of
/// the others, multiples of 5 are full, and the remaining multiples of 3 are crowded.
std::vector<cspb::Server> FortyServers();
