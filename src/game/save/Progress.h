#pragma once

#include <compare>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Compares how far two records of a player are: first their levels, then the worth of all armies on the board and in
/// the bag. An army of level n is worth 2^n, so merging two equal armies does not change the result.
std::strong_ordering CompareProgress(const cspb::SyncData& first, const cspb::SyncData& second);

}  // namespace Game::Data
