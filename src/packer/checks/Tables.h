#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Holds each config table to its row class: the header, unique ids, the type of each cell and its column's `CellRule`.
/// It is stricter than the client, which reads a mistyped number as 0 and drops a repeated id without a word.
void CheckTables(PackJob& job);

}  // namespace Packer
