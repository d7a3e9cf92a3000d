#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// Returns the root value of a stream. Replaces each reference by a copy of the referenced value. Safe for untrusted
/// input: throws an `Error` if the stream is malformed or unsupported, has circular references or needs too much
/// memory.
Value Read(ByteView stream);

}  // namespace Nrbf
