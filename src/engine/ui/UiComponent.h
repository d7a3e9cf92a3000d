#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

/// A component that works with the rect of its object, which gets one when it has none.
class UiComponent : public Component {
public:
    UiRect& GetRect();

    void AddRequiredComponents(SceneObject& owner) override { owner.GetOrAddComponent<UiRect>(); }

private:
    Ref<UiRect> rect_;
};

/// Calls `visit` with each enabled component of `object` that is a `Role`, which may be any of its base classes.
/// Components may come and go meanwhile.
template <class Role, class Visitor>
void ForEachEnabled(SceneObject& object, Visitor&& visit) {
    for (int index = 0; object.IsAlive() && index < object.ComponentCount(); ++index) {
        Component& component = object.ComponentAt(index);
        if (auto* role = component.Enabled() ? dynamic_cast<Role*>(&component) : nullptr) visit(*role);
        if (!component.IsAlive()) --index;
    }
}

/// The first enabled component of `object` that is a `Role`, or null. Not to be kept.
template <class Role>
Role* FindEnabled(SceneObject& object) {
    for (int index = 0; index < object.ComponentCount(); ++index) {
        Component& component = object.ComponentAt(index);
        if (auto* role = component.Enabled() ? dynamic_cast<Role*>(&component) : nullptr) return role;
    }
    return nullptr;
}
