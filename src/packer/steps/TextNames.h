#pragma once

#include "packer/PackJob.h"

namespace Packer {

/// Appends ".txt" to the paths of tables, schemas and some other texts, because the client requests X.tsv as X.tsv.txt.
void RenameTexts(PackJob& job);

}  // namespace Packer
