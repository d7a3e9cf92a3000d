#include "developer/viewers/FrameActionDebugger.h"

namespace Qelt::Map {

REGISTER_TYPE(FrameActionDebugger);

}  // namespace Qelt::Map
