/*
 * Registers a component type that adds no behaviour of its own.
 */
#include "engine/scene/Component.h"

/// Intentionally empty.
class TestCompression final : public Component {};

REGISTER_TYPE(TestCompression);
