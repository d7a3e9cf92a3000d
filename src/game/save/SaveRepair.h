#pragma once

#include <string>
#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Makes a record from outside playable and keeps what is sound in it: numbers are brought into their ranges, unknown
/// armies are dropped, misplaced ones go to a free place, and a record without any gets the default board. Gives the
/// names of the fields that it has changed; none for a record that the game could have written.
std::vector<std::string> RepairRecord(cspb::SyncData& record);

}  // namespace Game::Data
