/*
 * Clones object trees in two passes and puts the clones into the scene. Copier first duplicates
 * the objects and components while noting which copy belongs to which original id, then redirects
 * references inside the tree. Templates then moves the copy to its parent or to the roots, sends
 * WhenAttached, and updates activity last.
 */
#include <algorithm>

#include "engine/scene/Templates.h"

class Templates::Copier final : private Relinker {
public:
    /// The copy remains a template until it is moved into the scene.
    SceneObject& CopyTree(const SceneObject& original) {
        SceneObject& copy = CopyObject(original, nullptr);
        // CounterpartOf does a binary search, so the list must be sorted before the first Relink.
        // It must also be complete, since a field may refer to an object copied later.
        std::ranges::sort(counterparts_, {}, &Counterpart::originalId);
        for (Component* component : components_) component->Type().fields().Relink(component, *this);
        return copy;
    }

private:
    struct Counterpart {
        int originalId;
        Object* copy;
    };

    SceneObject& CopyObject(const SceneObject& original, SceneObject* parent) {
        SceneObject& copy = SceneObject::CreateWithoutCallbacks(original.name_, parent);
        copy.tag_ = original.tag_;
        copy.layer_ = original.layer_;
        copy.activeItself_ = original.activeItself_;
        copy.localPosition_ = original.localPosition_;
        copy.localRotation_ = original.localRotation_;
        copy.localScale_ = original.localScale_;
        counterparts_.push_back({original.InstanceId(), &copy});
        for (const auto& component : original.components_) CopyComponent(*component, copy);
        for (const auto& child : original.children_) CopyObject(*child, &copy);
        return copy;
    }

    void CopyComponent(const Component& original, SceneObject& owner) {
        Component& copy = owner.Attach(original.Type());
        copy.enabled_ = original.enabled_;
        original.Type().fields().Assign(&copy, &original);
        counterparts_.push_back({original.InstanceId(), &copy});
        components_.push_back(&copy);
    }

    Ref<Object> CounterpartOf(Ref<Object> original) override {
        const auto found = std::ranges::lower_bound(counterparts_, original.InstanceId(), {}, &Counterpart::originalId);
        // With originals 40 and 42 copied, a reference to 42 becomes the copy of 42, while one to
        // 7, outside the tree, keeps its target.
        return found != counterparts_.end() && found->originalId == original.InstanceId() ? found->copy : original;
    }

    std::vector<Counterpart> counterparts_;
    std::vector<Component*> components_;
};

Ref<SceneObject> Templates::Copy(const SceneObject& original, Ref<SceneObject> parent) {
    return Activate(CopyWithoutCallbacks(original, parent));
}

Ref<SceneObject> Templates::Copy(const SceneObject& original, Vector3 position, Quaternion rotation,
                                 Ref<SceneObject> parent) {
    SceneObject& copy = CopyWithoutCallbacks(original, parent);
    // World values depend on the parent, so they are set after the move to the parent and before
    // activation.
    copy.SetRotation(rotation);
    copy.SetPosition(position);
    return Activate(copy);
}

void Templates::CopyAsScene(const SceneObject& scene) {
    SceneObject& holder = Copier().CopyTree(scene);
    // Moving a root takes it from the holder, so the loop needs its own list. The holder must be
    // empty when it is destroyed, or the roots would go with it.
    const auto roots = holder.Children();
    for (const Ref<SceneObject>& root : roots) root->MoveWithoutCallbacks(nullptr);
    DestroyNow(&holder);

    std::vector<Ref<Component>> components;
    for (const Ref<SceneObject>& root : roots) root->NotifyAllBelow(&Component::WhenAttached);
    for (const Ref<SceneObject>& root : roots) root->PropagateActivity(components);
    // Runs once for the components of all roots, after each root has had WhenAttached.
    SceneObject::UpdateComponents(components);
}

SceneObject& Templates::CopyWithoutCallbacks(const SceneObject& original, Ref<SceneObject> parent) {
    SceneObject& copy = Copier().CopyTree(original);
    copy.name_ += "(Clone)";
    copy.MoveWithoutCallbacks(parent.Get());
    copy.NotifyAllBelow(&Component::WhenAttached);
    return copy;
}

Ref<SceneObject> Templates::Activate(SceneObject& copy) {
    const Ref<SceneObject> parent = copy.Parent();
    copy.UpdateActivity();
    if (parent) parent->Notify(&Component::WhenChildrenChanged);
    return copy;
}
