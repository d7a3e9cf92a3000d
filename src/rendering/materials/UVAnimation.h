#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class Material;

/// Scrolls the main texture of the renderer on its object, in a copy of the material that ends with the component.
class UVAnimation final : public Component {
public:
    static void Describe(Fields& fields);

    /// Scrolls by game time, and so rests while the game is paused.
    bool pauseTimer = false;
    Vector2 uvDefaultTiling{1, 1};
    Vector2 uvDefaultOffset;
    /// In textures a second.
    Vector2 uvOffsetSpeed;
    /// Becomes "_TintColor".
    Color matDefaultColor = Color::White();
    /// Which of the renderer's materials is scrolled; a number out of range stands for the first or the last.
    int matIndex = -1;

private:
    void WhenCreated() override;
    void FirstFrame() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    Ref<Material> _mat;
    Vector2 m_offset;
};
