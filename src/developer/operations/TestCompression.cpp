#include "engine/scene/Component.h"

/// Empty by design: it has nothing to do at its start or in any frame.
class TestCompression final : public Component {};

REGISTER_TYPE(TestCompression);
