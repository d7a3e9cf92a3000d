#pragma once

#include <string>
#include <vector>

#include "engine/maths/Matrix4.h"
#include "engine/scene/Component.h"

/// Whether an object keeps its local or its world placement when its parent changes.
enum class Keep { Local, World };

/// Whether a search includes inactive objects.
enum class Among { Active, All };

/// Increases when an active object is moved, rotated or scaled. Canvases use the number to check quickly whether
/// anything has moved.
struct SceneRevision {
    static inline uint64_t placement = 0;
};

/// A named node of the scene, with a position, rotation and scale, ordered children and components. Exists until the
/// object or an object above it is destroyed. Loading a scene with `SceneMode::Single` destroys the current objects,
/// except those that survive scene loads.
class SceneObject final : public Object {
public:
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = {});
    ~SceneObject() override;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    /// The names from the topmost object down to this one, separated by "/".
    std::string Path() const;
    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    int Layer() const { return layer_; }
    /// Logs an error and does nothing if `layer` is not in 0..31.
    void SetLayer(int layer);

    bool IsActiveItself() const { return activeItself_; }
    bool ActiveInHierarchy() const { return activeInHierarchy_; }
    void SetActive(bool active);
    /// True for all objects of a template, which are never active and only serve to be copied.
    bool IsTemplate() const { return Topmost().isTemplate_; }
    /// Keeps this object and the whole tree that contains it when a new scene replaces the current scene.
    void SurviveSceneLoads() { Topmost().survivesSceneLoads_ = true; }
    bool SurvivesSceneLoads() const { return Topmost().survivesSceneLoads_; }

    Ref<SceneObject> Parent() const { return parent_; }
    /// Makes this the last child of `parent`, or the last root if `parent` is empty. Does nothing if `parent` is
    /// already the parent. Logs an error and does nothing if `parent` is this object or below it.
    void SetParent(Ref<SceneObject> parent, Keep keep = Keep::Local);
    SceneObject& Topmost() const;
    /// True if `ancestor` is this object or is above it in the tree.
    bool IsWithin(const SceneObject& ancestor) const;
    /// Compares positions in the tree: a parent comes before its children. Both objects must be in the scene.
    bool ComesBefore(const SceneObject& other) const;
    /// Increases when the tree changes at or below this object: an object is added, removed or gets another position
    /// among its siblings, or a component starts or stops running.
    uint32_t StructureVersion() const { return structureVersion_; }

    int ChildCount() const { return static_cast<int>(children_.size()); }
    SceneObject& Child(int index) const { return *children_.at(index); }
    /// Returns a copy of the list, so that children may be added and removed during an iteration.
    std::vector<Ref<SceneObject>> Children() const;
    /// Follows a path such as "a/b" through the children, including inactive ones. "." is the object itself, ".." its
    /// parent.
    Ref<SceneObject> Find(std::string_view path) const;
    int SiblingIndex() const;
    /// Clamps `index` to the valid range.
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(std::numeric_limits<int>::max()); }

    Vector3 LocalPosition() const { return localPosition_; }
    Quaternion LocalRotation() const { return localRotation_; }
    Vector3 LocalEulerAngles() const { return localRotation_.EulerAngles(); }
    Vector3 LocalScale() const { return localScale_; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalEulerAngles(Vector3 angles) { SetLocalRotation(Quaternion::Euler(angles)); }
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const { return LocalToWorld().Translation(); }
    Quaternion Rotation() const;
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    /// Inexact if an object above has different scales on its axes and this object is rotated relative to it.
    Vector3 WorldScale() const;
    Vector3 Forward() const { return Rotation() * Vector3::Forward(); }
    Vector3 Right() const { return Rotation() * Vector3::Right(); }
    Vector3 Up() const { return Rotation() * Vector3::Up(); }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetEulerAngles(Vector3 angles) { SetRotation(Quaternion::Euler(angles)); }
    void SetForward(Vector3 forward) { SetRotation(Quaternion::LookRotation(forward)); }
    void LookAt(Vector3 target, Vector3 worldUp = Vector3::Up());

    const Matrix4& LocalToWorld() const { return worldIsStale_ ? RefreshWorld() : localToWorld_; }
    Vector3 PointToWorld(Vector3 point) const { return LocalToWorld().TransformPoint(point); }
    Vector3 PointToLocal(Vector3 point) const { return LocalToWorld().Inverse().TransformPoint(point); }
    /// Changes when the world placement may have changed. Never 0.
    uint32_t PlacementVersion() const;

    template <class T>
    Ref<T> AddComponent() {
        return static_cast<T*>(AddComponent(TypeOf<T>()).Get());
    }
    Ref<Component> AddComponent(const ObjectType& type);
    /// Logs an error and returns nothing if the type is unknown.
    Ref<Component> AddComponent(std::string_view typeName);

    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> component = GetComponent<T>();
        return component ? component : AddComponent<T>();
    }

    int ComponentCount() const { return static_cast<int>(components_.size()); }
    Component& ComponentAt(int index) const { return *components_.at(index); }
    /// Calls `callback` on all running components of this object.
    void Notify(void (Component::*callback)());

    // The following queries also find disabled components and components of derived classes.

    Ref<Component> GetComponent(const ObjectType& type) const { return FirstOwn(type.matches); }
    template <class T>
    Ref<T> GetComponent() const {
        return static_cast<T*>(FirstOwn(Is<T>));
    }
    template <class T>
    std::vector<Ref<T>> GetComponents() const {
        return Typed<T>(AllOwn(Is<T>));
    }
    /// Searches this object first, then the objects above it.
    template <class T>
    Ref<T> GetComponentAbove() const {
        return static_cast<T*>(FirstAbove(Is<T>));
    }
    /// Searches depth first, starting with this object. This object is included even if it is inactive.
    template <class T>
    Ref<T> GetComponentBelow(Among among) const {
        return static_cast<T*>(FirstBelow(Is<T>, among));
    }
    template <class T>
    std::vector<Ref<T>> GetComponentsBelow(Among among) const {
        return Typed<T>(AllBelow(Is<T>, among));
    }

private:
    friend class Component;
    friend class Scenes;
    friend class Templates;

    using Matcher = bool (*)(const Object&);
    using Family = std::vector<std::unique_ptr<SceneObject>>;

    explicit SceneObject(std::string name) : name_(std::move(name)) {}
    /// Without a parent, the object is the root of a template.
    static SceneObject& CreateWithoutCallbacks(std::string name, SceneObject* parent);
    static Family& SceneRoots();
    Component& Attach(const ObjectType& type);
    void RemoveComponent(Component& component);

    Family& Siblings() const;
    std::unique_ptr<SceneObject> DetachFromParent();
    /// Makes the object the last child of `parent`, or the last root of the scene if `parent` is null.
    void MoveWithoutCallbacks(SceneObject* parent);
    void NotifyAllBelow(void (Component::*callback)());
    void UpdateActivity();
    void PropagateActivity(std::vector<Ref<Component>>& affected);
    static void UpdateComponents(const std::vector<Ref<Component>>& affected);
    void TearDown() override;
    void ExpireAllBelow();

    void MarkStructureChanged();
    void MarkMoved();
    void MarkWorldStale();
    const Matrix4& RefreshWorld() const;

    Component* FirstOwn(Matcher matches) const;
    Component* FirstAbove(Matcher matches) const;
    Component* FirstBelow(Matcher matches, Among among) const;
    std::vector<Component*> AllOwn(Matcher matches) const;
    std::vector<Component*> AllBelow(Matcher matches, Among among) const;
    void CollectBelow(Matcher matches, Among among, std::vector<Component*>& found) const;

    template <class T>
    static bool Is(const Object& object) {
        return dynamic_cast<const T*>(&object) != nullptr;
    }
    template <class T>
    static std::vector<Ref<T>> Typed(const std::vector<Component*>& components) {
        std::vector<Ref<T>> typed;
        typed.reserve(components.size());
        for (Component* component : components) typed.emplace_back(static_cast<T*>(component));
        return typed;
    }

    mutable Matrix4 localToWorld_;
    Vector3 localPosition_;
    Quaternion localRotation_;
    Vector3 localScale_ = Vector3::One();
    mutable uint32_t placementVersion_ = 0;
    uint32_t structureVersion_ = 0;
    mutable bool worldIsStale_ = true;
    bool hasPlacementListener_ = false;
    bool activeItself_ = true;
    bool activeInHierarchy_ = false;
    bool isTemplate_ = false;
    bool survivesSceneLoads_ = false;
    bool isBeingDestroyed_ = false;
    uint8_t layer_ = 0;
    SceneObject* parent_ = nullptr;
    Family children_;
    std::vector<std::unique_ptr<Component>> components_;
    std::string name_;
    std::string tag_;
};
