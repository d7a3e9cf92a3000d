#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Renames tables and schemas to the path that the client requests: X.tsv becomes X.tsv.txt.
void RenameTexts(PackJob& job);

}  // namespace Packer
