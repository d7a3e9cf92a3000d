#include "foundation/geometry/DrawRect.h"

REGISTER_TYPE(DrawRect);
