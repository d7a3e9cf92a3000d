#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Gives tables and schemas the longer path under which the client asks for them: X.tsv becomes X.tsv.txt.
void RenameTexts(PackJob& job);

}  // namespace Packer
