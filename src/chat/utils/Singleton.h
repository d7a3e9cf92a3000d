#pragma once

#include "foundation/singletons/Singleton.h"

namespace Qelt::Chat::Utils {

/// This `Singleton` is not thread-safe. That is sufficient, because the chat creates its singletons on the main thread
/// before other threads use them.
using ::Singleton;

}  // namespace Qelt::Chat::Utils
