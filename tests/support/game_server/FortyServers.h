#pragma once

#include <vector>

#include "protocol/messages/Login.h"

/// Named servers with the ids 1 to 40, in this order. Every thirteenth is unavailable, and of the others every fifth is
/// full and every third crowded.
std::vector<cspb::Server> FortyServers();
