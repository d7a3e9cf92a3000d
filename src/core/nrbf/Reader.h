#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// Returns the root of a stream, with copies in place of references. Safe for untrusted input: throws an `Error` if the
/// stream is malformed, contains circular references or needs too much memory.
Value Read(ByteView stream);

}  // namespace Nrbf
