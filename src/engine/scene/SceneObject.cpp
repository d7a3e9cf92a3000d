/*
 * Maintains the tree of scene objects: ownership, order, activity, lookup by path and destruction.
 * Each attached object is owned by exactly one family, either its parent's children or one of the
 * two root lists, and `parent_` and `isTemplate_` decide which. Changes to the tree first bring
 * the links and flags up to date without callbacks and then notify components. Callbacks may
 * change the tree again, so the code holds `Ref`s across them and checks these afterwards.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/SetIfNew.h"
#include "engine/object/DeferredDeletion.h"

namespace {

constexpr int kLayerCount = 32;

// Owns the objects without a parent. The others belong to the `children_` of their parent.
struct Roots {
    std::vector<std::unique_ptr<SceneObject>> ofScenes;
    std::vector<std::unique_ptr<SceneObject>> ofTemplates;
};
Immortal<Roots> gRoots;

/// Searches from the end of the list, because objects that were added recently are searched for most often.
template <class Family>
auto FindIn(Family& family, const SceneObject* member) {
    // `base()` of a reverse iterator points one place further on, hence the 1: for b in [a, b, c]
    // it points to c. `member` must be in the family, because without a match the result would lie
    // before the first element.
    return std::find_if(family.rbegin(), family.rend(), [member](const auto& owned) { return owned.get() == member; })
               .base() -
           1;
}

}  // namespace

// The object starts as a template root, and the move then puts it below `parent` or among the
// scene roots. It has no components yet, so `UpdateActivity` only sets its flag.
Ref<SceneObject> SceneObject::Create(std::string name, Ref<SceneObject> parent) {
    SceneObject& object = CreateWithoutCallbacks(std::move(name), nullptr);
    object.MoveWithoutCallbacks(parent.Get());
    object.UpdateActivity();
    if (parent) parent->Notify(&Component::WhenChildrenChanged);
    return object;
}

SceneObject& SceneObject::CreateWithoutCallbacks(std::string name, SceneObject* parent) {
    std::unique_ptr<SceneObject> object(new SceneObject(std::move(name)));
    object->parent_ = parent;
    object->isTemplate_ = !parent;
    // `Siblings` chooses the list from `parent_` and `isTemplate_`, so both must be set by now.
    Family& siblings = object->Siblings();
    return *siblings.emplace_back(std::move(object));
}

SceneObject::~SceneObject() = default;

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer >= kLayerCount) return Log::Error(Format("{0}: there is no layer {1}", Path(), layer));
    layer_ = static_cast<uint8_t>(layer);
}

void SceneObject::SetActive(bool active) {
    if (SetIfNew(activeItself_, active)) UpdateActivity();
}

// Settles the flags of the whole subtree before the first callback, so that no callback sees a
// half-updated tree.
void SceneObject::UpdateActivity() {
    std::vector<Ref<Component>> affected;
    PropagateActivity(affected);
    UpdateComponents(affected);
}

void SceneObject::PropagateActivity(std::vector<Ref<Component>>& affected) {
    // A root has no parent to ask: it counts as active in a scene and as inactive in a template.
    const bool active = activeItself_ && !isBeingDestroyed_ && (parent_ ? parent_->activeInHierarchy_ : !isTemplate_);
    // Objects below depend on this one only through `activeInHierarchy_`, so if that stays the
    // same, nothing below changes either.
    if (!SetIfNew(activeInHierarchy_, active)) return;
    for (const auto& component : components_) affected.emplace_back(*component);
    for (const auto& child : children_) child->PropagateActivity(affected);
}

void SceneObject::UpdateComponents(const std::vector<Ref<Component>>& affected) {
    // All components finish the first step before any takes the second, so `UpdateRunning` can
    // rely on `CreateIfDue` having been called on the others. The `Ref` is checked each time,
    // because a callback may destroy components further down the list.
    for (const auto step : {&Component::CreateIfDue, &Component::UpdateRunning}) {
        for (const Ref<Component>& component : affected) {
            if (component) (*component.*step)();
        }
    }
}

void SceneObject::SetParent(Ref<SceneObject> parent, Keep keep) {
    if (parent.Get() == parent_ || isBeingDestroyed_ || !IsAlive()) return;
    if (parent && parent->IsWithin(*this)) return Log::Error(Format("{0} cannot be moved below itself; it keeps its parent", Path()));

    const Ref<SceneObject> formerParent = parent_;
    // The world placement depends on the former parent, so it must be read before the move.
    const Vector3 position = Position();
    const Quaternion rotation = Rotation();
    const Vector3 scale = WorldScale();
    // Only the flag of the topmost object counts. An object that becomes a root takes over the
    // flag of the tree it leaves, and one that goes below a parent gives up its own. This must
    // also happen before the move, while `Topmost` still finds the old tree.
    survivesSceneLoads_ = !parent && SurvivesSceneLoads();
    MoveWithoutCallbacks(parent.Get());
    NotifyAllBelow(&Component::WhenParentChanged);
    if (keep == Keep::World) {
        const Vector3 above = parent ? parent->WorldScale() : Vector3::One();
        // A world scale of 6 below a parent with scale 2 gives a local scale of 3. If the parent's
        // scale is 0, no local scale can restore the old one, so the current value stays.
        const auto undo = [&](int axis) { return above[axis] == 0 ? localScale_[axis] : scale[axis] / above[axis]; };
        SetLocalScale({undo(0), undo(1), undo(2)});
        SetRotation(rotation);
        // Comes last, because it can call `WhenPlaced`, which then sees the final rotation and
        // scale.
        SetPosition(position);
    }
    UpdateActivity();
    if (formerParent) formerParent->Notify(&Component::WhenChildrenChanged);
    if (parent) parent->Notify(&Component::WhenChildrenChanged);
}

void SceneObject::MoveWithoutCallbacks(SceneObject* parent) {
    // Must come before the new `parent_` and `isTemplate_` are set, because the old values lead to
    // the list that owns the object.
    std::unique_ptr<SceneObject> self = DetachFromParent();
    parent_ = parent;
    isTemplate_ = false;
    Siblings().push_back(std::move(self));
    MarkStructureChanged();
    MarkMoved();
}

void SceneObject::MarkStructureChanged() {
    for (SceneObject* object = this; object; object = object->parent_) ++object->structureVersion_;
}

SceneObject::Family& SceneObject::SceneRoots() { return gRoots->ofScenes; }

SceneObject::Family& SceneObject::Siblings() const {
    return parent_ ? parent_->children_ : isTemplate_ ? gRoots->ofTemplates : SceneRoots();
}

std::unique_ptr<SceneObject> SceneObject::DetachFromParent() {
    const auto place = FindIn(Siblings(), this);
    std::unique_ptr<SceneObject> self = std::move(*place);
    Siblings().erase(place);
    // Needs the old `parent_`, so that the versions of the objects above increase too.
    MarkStructureChanged();
    parent_ = nullptr;
    return self;
}

SceneObject& SceneObject::Topmost() const { return parent_ ? parent_->Topmost() : const_cast<SceneObject&>(*this); }

bool SceneObject::IsWithin(const SceneObject& ancestor) const {
    return this == &ancestor || (parent_ && parent_->IsWithin(ancestor));
}

// An object does not come before itself. For unrelated objects, both sides climb until they are
// siblings, or both roots, and their places are compared. If R has the children A and B, then a
// below A and b below B are compared as A and B, which gives 0 < 1.
bool SceneObject::ComesBefore(const SceneObject& other) const {
    if (IsWithin(other)) return false;
    if (other.IsWithin(*this)) return true;
    const SceneObject* ours = this;
    while (ours->parent_ && !other.IsWithin(*ours->parent_)) ours = ours->parent_;
    const SceneObject* theirs = &other;
    while (theirs->parent_ != ours->parent_) theirs = theirs->parent_;
    return ours->SiblingIndex() < theirs->SiblingIndex();
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> children;
    children.reserve(children_.size());
    for (const auto& child : children_) children.emplace_back(*child);
    return children;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    auto* object = const_cast<SceneObject*>(this);
    // Does not split the path into a list, because animation clips call this function in every frame.
    while (object && !path.empty()) {
        // For "a/b" this takes "a" and leaves "b". The last name has no "/" after it, so the
        // prefix length is limited to what is left.
        const std::string_view name = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        // Empty names are skipped, so "/a" and "a//b" work like "a" and "a/b".
        if (name.empty() || name == ".") continue;
        const auto child = std::ranges::find(object->children_, name, &SceneObject::name_);
        // Going above a root or to an unknown child gives null, which ends the loop with an empty
        // result. Among children of the same name, the first wins.
        object = name == ".." ? object->parent_ : child == object->children_.end() ? nullptr : child->get();
    }
    return object;
}

// A destroyed object is in no list, where `FindIn` would have nothing to find.
int SceneObject::SiblingIndex() const {
    return IsAlive() ? static_cast<int>(FindIn(Siblings(), this) - Siblings().begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index) {
    if (!IsAlive()) return;
    Family& siblings = Siblings();
    const auto from = FindIn(siblings, this);
    const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;
    // The siblings in between shift by one place and keep their order. In [a, b, c, d], moving a
    // to 2 gives [b, c, a, d], and moving d to 1 gives [a, d, b, c].
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    MarkStructureChanged();
    if (parent_) parent_->Notify(&Component::WhenChildrenChanged);
}

void SceneObject::TearDown() {
    // A callback may destroy this object again while it is being torn down. The flag also makes
    // `SetParent` refuse to move it.
    if (std::exchange(isBeingDestroyed_, true)) return;
    // With the flag set, the object counts as inactive, so its components are updated for that
    // before they hear of the destruction.
    UpdateActivity();
    for (const Ref<Component>& component : GetComponentsBelow<Component>(Among::All)) {
        // An earlier callback may have destroyed the component or moved its object to another parent.
        if (component && component->Owner().IsWithin(*this)) component->NotifyDestroyed();
    }
    // A callback may have destroyed an object above, which has then already detached and expired
    // this one.
    if (!IsAlive()) return;

    const Ref<SceneObject> parent = parent_;
    // The deletion is deferred, so the object can still be used below and by callers that are
    // inside its methods.
    DeferredDeletion::Add(DetachFromParent());
    ExpireAllBelow();
    if (parent) parent->Notify(&Component::WhenChildrenChanged);
}

// Also notifies components that callbacks added after `TearDown` had collected its list. `Expire`
// comes first, so that `AddComponent` refuses further ones. The loops use indices, because
// `NotifyDestroyed` may change the lists.
void SceneObject::ExpireAllBelow() {
    Expire();
    for (size_t index = 0; index < components_.size(); ++index) {
        components_[index]->NotifyDestroyed();
        components_[index]->Expire();
        components_[index]->StopAllTasks();
    }
    for (size_t index = 0; index < children_.size(); ++index) children_[index]->ExpireAllBelow();
}
