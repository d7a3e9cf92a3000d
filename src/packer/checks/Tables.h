#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Checks each config table against its row class: the header, unique ids, the type of each cell and the column's
/// `CellRule`. Stricter than the client, which reads a malformed number as 0 and ignores a row with a repeated id.
void CheckTables(PackJob& job);

/// Reports each missing config table, because the client throws when it first uses a missing table. Reports nothing if
/// the content has no config tables at all.
void CheckNoTableIsMissing(PackJob& job);

}  // namespace Packer
