#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks each config table against its row class: the header, unique ids, the type of each cell and the column's
/// `CellRule`. Stricter than the client, which reads a malformed number as 0 and silently drops a repeated id.
void CheckTables(PackJob& job);

/// Content with any config table must have all of them, because the client throws when it first uses a missing one.
void CheckNoTableIsMissing(PackJob& job);

}  // namespace Packer
