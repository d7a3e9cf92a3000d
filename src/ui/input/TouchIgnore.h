#pragma once

#include "engine/ui/pointer/PointerHandlers.h"

/// Lets the pointer pass through its object and the object's children.
class TouchIgnore : public Component, public HitFilter {
public:
    static void Describe(Fields& fields);

    bool isEnable = true;

    bool AcceptsHit(Vector2, const Ref<Camera>&) override { return !isEnable; }
};
