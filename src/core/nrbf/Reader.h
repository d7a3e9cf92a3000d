#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// The root of a stream, with every reference replaced by a copy of its target. Safe for hostile input: a stream that
/// is malformed, refers in a circle or would grow beyond reason throws an `Error`.
Value Read(ByteView stream);

}  // namespace Nrbf
