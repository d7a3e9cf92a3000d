#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class Material;

/// Scrolls the main texture of the renderer on its object. Uses its own copy of the material, which is destroyed with
/// the component.
class UVAnimation final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the texture stops while the game is paused.
    bool pauseTimer = false;
    Vector2 uvDefaultTiling{1, 1};
    Vector2 uvDefaultOffset;
    /// In texture sizes per second.
    Vector2 uvOffsetSpeed;
    /// The value of "_TintColor".
    Color matDefaultColor = Color::White();
    /// Index of the material to scroll, clamped to the renderer's materials.
    int matIndex = -1;

private:
    void WhenCreated() override;
    void FirstFrame() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    Ref<Material> _mat;
    Vector2 m_offset;
};
