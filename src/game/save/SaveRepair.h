#pragma once

#include <string>
#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Whether the tables that tell what a player may have are there and sound. Without them a record must be left alone.
bool CanJudgeRecords();

/// Makes a record from outside playable and keeps what is sound in it: numbers are brought into their ranges, misplaced
/// armies go to a free place, and a record without any that can fight gets the default board. Armies of unknown kinds
/// stay as `AbsentArmies`. Gives the names of the fields that it has changed; none for a record that the game could
/// have written.
std::vector<std::string> RepairRecord(cspb::SyncData& record);

}  // namespace Game::Data
