#pragma once

#include <string>

#include "base/Result.h"
#include "base/SharedBytes.h"

/// Maps a file into memory. While it is mapped, the file may be deleted or replaced by renaming, but must not be
/// modified in place.
Result<SharedBytes> MapFile(const std::string& path);
