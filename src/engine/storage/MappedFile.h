#pragma once

#include <string>

#include "base/Result.h"
#include "base/SharedBytes.h"

/// A file's bytes without reading them: pages come in when touched. The file may be deleted or renamed over while it
/// is mapped, but not written in place.
Result<SharedBytes> MapFile(const std::string& path);
