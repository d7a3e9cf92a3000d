/*
 * Attaches, removes, finds and notifies the components of scene objects. Searches visit an
 * object's components in the order in which they were added, and a search downwards visits an
 * object before its children. Notifications first collect plain pointers into a separate list, so
 * callbacks may add or remove components. Removed components go to `DeferredDeletion` instead of
 * being deleted at once, and a check before each call leaves out those that no longer qualify.
 */
#include <algorithm>
#include <cassert>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/object/DeferredDeletion.h"
#include "engine/scene/SceneObject.h"

Ref<Component> SceneObject::AddComponent(const ObjectType& type) {
    if (!IsAlive()) return {};
    Component& component = Attach(type);
    // The required components are added first, so that `WhenAttached` can already find them.
    component.AddRequiredComponents(*this);
    Guard([&] { component.WhenAttached(); });
    // Brings the new component to the state that fits its object, through the same two steps as a
    // change of activity.
    UpdateComponents({component});
    return component;
}

Ref<Component> SceneObject::AddComponent(std::string_view typeName) {
    const ObjectType* type = ObjectType::Find(typeName);
    // The registry may also know types that are not components. They are reported like unknown
    // names.
    if (type && type->isComponent) return AddComponent(*type);
    Log::Error(Format("{0}: unknown component \"{1}\"", Path(), typeName));
    return {};
}

Component& SceneObject::Attach(const ObjectType& type) {
    assert(type.isComponent && type.create);
    std::unique_ptr<Component> component(static_cast<Component*>(type.create().release()));
    // `dynamic_cast<void*>` gives the start of the complete object, so this fails if the
    // `Component` part lies further in, for example behind another base with data.
    assert(dynamic_cast<void*>(component.get()) == component.get() && "the component class must be the first base");
    component->owner_ = this;
    component->type_ = &type;
    // `RemoveComponent` leaves this set, so it means that a listener was attached at some time. It
    // only spares objects without one the loop in `SetLocalPosition`.
    hasPlacementListener_ |= type.overrides.whenPlaced;
    return *components_.emplace_back(std::move(component));
}

// `component` must belong to this object. Its ownership moves to `DeferredDeletion` before the
// emptied slot is erased, so the reference can still be used for the last two calls.
void SceneObject::RemoveComponent(Component& component) {
    const auto place = std::ranges::find(components_, &component, &std::unique_ptr<Component>::get);
    DeferredDeletion::Add(std::move(*place));
    components_.erase(place);
    component.Expire();
    component.StopAllTasks();
}

void SceneObject::Notify(void (Component::*callback)()) {
    if (!activeInHierarchy_) return;
    for (Component* component : AllOwn(Is<Component>)) {
        // Checked just before each call, because an earlier callback may have stopped this
        // component.
        if (component->IsRunning()) Guard([&] { (component->*callback)(); });
    }
}

// Unlike `Notify`, this also reaches disabled components and inactive objects; a component only
// has to be alive.
void SceneObject::NotifyAllBelow(void (Component::*callback)()) {
    for (Component* component : AllBelow(Is<Component>, Among::All)) {
        if (component->IsAlive()) Guard([&] { (component->*callback)(); });
    }
}

Component* SceneObject::FirstOwn(Matcher matches) const {
    for (const auto& component : components_) {
        if (matches(*component)) return component.get();
    }
    return nullptr;
}

Component* SceneObject::FirstAbove(Matcher matches) const {
    Component* own = FirstOwn(matches);
    return own || !parent_ ? own : parent_->FirstAbove(matches);
}

Component* SceneObject::FirstBelow(Matcher matches, Among among) const {
    Component* found = FirstOwn(matches);
    for (auto child = children_.begin(); !found && child != children_.end(); ++child) {
        // Tests the child's own flag, not `activeInHierarchy_`. Otherwise a search that starts at
        // an inactive object would find nothing below it.
        if (among == Among::All || (*child)->activeItself_) found = (*child)->FirstBelow(matches, among);
    }
    return found;
}

std::vector<Component*> SceneObject::AllOwn(Matcher matches) const {
    std::vector<Component*> found;
    for (const auto& component : components_) {
        if (matches(*component)) found.push_back(component.get());
    }
    return found;
}

std::vector<Component*> SceneObject::AllBelow(Matcher matches, Among among) const {
    std::vector<Component*> found;
    CollectBelow(matches, among, found);
    return found;
}

// Appends to one shared list during the whole recursion. `NotifyAllBelow` and `TearDown` thus
// reach the components of a parent before those of its children.
void SceneObject::CollectBelow(Matcher matches, Among among, std::vector<Component*>& found) const {
    for (const auto& component : components_) {
        if (matches(*component)) found.push_back(component.get());
    }
    for (const auto& child : children_) {
        if (among == Among::All || child->activeItself_) child->CollectBelow(matches, among, found);
    }
}
