#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Holds each config table to its row class: the header, unique ids, the type of each cell and its column's `CellRule`.
/// It is stricter than the client, which reads a mistyped number as 0 and drops a repeated id without a word.
void CheckTables(PackJob& job);

/// Content with any config table must have all of them: the client throws at the first use of one that is missing.
void CheckNoTableIsMissing(PackJob& job);

}  // namespace Packer
