#pragma once

#include "base/Bytes.h"
#include "core/nrbf/Value.h"

namespace Nrbf {

/// The stream of one object and all that it holds. Arrays hold texts or objects.
Bytes Write(const Object& root);

}  // namespace Nrbf
