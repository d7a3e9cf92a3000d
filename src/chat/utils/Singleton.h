#pragma once

#include "foundation/singletons/Singleton.h"

namespace Qelt::Chat::Utils {

/// The chat creates its singletons on the main thread, before other threads use them.
using ::Singleton;

}  // namespace Qelt::Chat::Utils
