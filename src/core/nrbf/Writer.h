#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// Returns the stream of an object and everything that it contains. Arrays may contain texts or objects.
Bytes Write(const Object& root);

}  // namespace Nrbf
