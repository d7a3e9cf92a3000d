#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

/// A component that uses the rect of its object. Adds a rect if there is none.
class UiComponent : public Component {
public:
    UiRect& GetRect();

    void AddRequiredComponents(SceneObject& owner) override { owner.GetOrAddComponent<UiRect>(); }

private:
    Ref<UiRect> rect_;
};

/// Calls `visit` for each enabled component of `object` that derives from `Role`. `visit` may add components. It may
/// also remove the visited component and later components, but not earlier ones.
template <class Role, class Visitor>
void ForEachEnabled(SceneObject& object, Visitor&& visit) {
    for (int index = 0; object.IsAlive() && index < object.ComponentCount(); ++index) {
        Component& component = object.ComponentAt(index);
        if (auto* role = component.Enabled() ? dynamic_cast<Role*>(&component) : nullptr) visit(*role);
        if (!component.IsAlive()) --index;
    }
}

/// Returns the first enabled component of `object` that derives from `Role`, or null. Do not keep the pointer: unlike a
/// `Ref`, it dangles when the component is destroyed.
template <class Role>
Role* FindEnabled(SceneObject& object) {
    for (int index = 0; index < object.ComponentCount(); ++index) {
        Component& component = object.ComponentAt(index);
        if (auto* role = component.Enabled() ? dynamic_cast<Role*>(&component) : nullptr) return role;
    }
    return nullptr;
}
