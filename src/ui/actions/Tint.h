#pragma once

#include <initializer_list>

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// The colour that a fade changes: the draw colour of a graphic, the colour of a sprite renderer, or the alpha of a
/// canvas group. An empty `Tint` returns white and ignores changes.
class Tint {
public:
    enum class Kind { Graphic, Sprite, Group };

    Tint() = default;
    /// Uses the first component of these `kinds` that the object has.
    Tint(const SceneObject& object, std::initializer_list<Kind> kinds);

    explicit operator bool() const { return static_cast<bool>(component_); }
    Color Get() const;
    void Set(Color color) const;
    void SetAlpha(float alpha) const { Set(Get().WithAlpha(alpha)); }

private:
    Ref<Component> component_;
};

}  // namespace Qelt
