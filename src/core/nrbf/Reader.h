#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// Returns the root object of a stream. Replaces references by copies of the objects. Safe for untrusted input: throws
/// an `Error` if the stream is malformed, contains circular references or needs too much memory.
Value Read(ByteView stream);

}  // namespace Nrbf
