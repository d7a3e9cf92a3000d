#pragma once

#include "foundation/singletons/Singleton.h"

namespace Qelt::Chat::Utils {

/// The chat makes its instances on the host's thread, before any other thread asks for them.
using ::Singleton;

}  // namespace Qelt::Chat::Utils
