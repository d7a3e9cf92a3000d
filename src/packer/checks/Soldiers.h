#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Every template that the army table names must have a soldier's parts and frames, and every row must have reach and
/// cool-down with which a fight goes on and ends. Table and program must agree on who fights from afar.
void CheckSoldiers(PackJob& job);

}  // namespace Packer
