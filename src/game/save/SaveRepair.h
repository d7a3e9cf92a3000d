#pragma once

#include <string>
#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Returns false if a table that `RepairRecord` needs is missing or damaged. A repair would then change valid records.
bool CanRepairRecords();

/// Repairs a record from the settings or the server, so that the game can use the record: corrects invalid numbers,
/// removes invalid army ids, moves misplaced armies to free places, and adds the default armies if no army is left.
/// Armies of unknown kinds stay in the record; see `AbsentArmies`. Returns the names of the changed fields. Changes
/// nothing in a record that the game has written.
std::vector<std::string> RepairRecord(cspb::SyncData& record);

}  // namespace Game::Data
