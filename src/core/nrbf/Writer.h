#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// Converts an object to a stream, with everything that the object contains.
Bytes Write(const Object& root);

}  // namespace Nrbf
