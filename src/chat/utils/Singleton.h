#pragma once

#include "foundation/singletons/Singleton.h"

namespace Qelt::Chat::Utils {

/// `Singleton` is not thread-safe. The chat therefore creates its singletons on the main thread, before other threads
/// use them.
using ::Singleton;

}  // namespace Qelt::Chat::Utils
