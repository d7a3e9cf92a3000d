#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// An act forgives much while it plays: it ignores a misspelt property and reads a mistyped number as 0. This finds
/// such slips in act sets, with wrong kinds, triggers, templates and tracks, and what filters, timelines and the
/// stage's buttons lack.
void CheckActs(PackJob& job);

}  // namespace Packer
