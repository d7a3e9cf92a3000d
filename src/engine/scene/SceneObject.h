#pragma once

#include <string>
#include <vector>

#include "engine/maths/Matrix4.h"
#include "engine/scene/Component.h"

/// Which of its placements an object keeps when it gets another parent.
enum class Keep { Local, World };

/// Whether a search also enters objects that are switched off.
enum class Among { Active, All };

/// Rises whenever an active object anywhere is moved, turned or scaled, so that a system can tell that it has nothing
/// to do.
struct SceneRevision {
    static inline uint64_t placement = 0;
};

/// A named node of the scene with a placement, ordered children and components. It belongs to its parent, or to the
/// scene, until `Destroy`.
class SceneObject final : public Object {
public:
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = {});
    ~SceneObject() override;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    /// The names from the topmost ancestor down to this object, joined by "/".
    std::string Path() const;
    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    int Layer() const { return layer_; }
    /// 0 to 31; anything else is logged and ignored.
    void SetLayer(int layer);

    bool IsActiveItself() const { return activeItself_; }
    bool ActiveInHierarchy() const { return activeInHierarchy_; }
    void SetActive(bool active);
    /// Part of a template: in no scene, never active, there to be copied.
    bool IsTemplate() const { return Topmost().isTemplate_; }
    /// Keeps the topmost ancestor, and all below it, when a scene replaces the others.
    void SurviveSceneLoads() { Topmost().survivesSceneLoads_ = true; }
    bool SurvivesSceneLoads() const { return Topmost().survivesSceneLoads_; }

    Ref<SceneObject> Parent() const { return parent_; }
    /// Becomes the last child; of the scene, without a parent. A parent below this object is logged and ignored.
    void SetParent(Ref<SceneObject> parent, Keep keep = Keep::Local);
    SceneObject& Topmost() const;
    /// True for the object itself too.
    bool IsWithin(const SceneObject& ancestor) const;
    /// In the order of the tree: a parent before its children, and those in their order. Both must be in the scene.
    bool ComesBefore(const SceneObject& other) const;
    /// Differs from an earlier reading if, at or below this object, a parent or the order of children has changed or a
    /// component has begun or ceased to run.
    uint32_t StructureVersion() const { return structureVersion_; }

    int ChildCount() const { return static_cast<int>(children_.size()); }
    SceneObject& Child(int index) const { return *children_.at(index); }
    /// As they are now: safe to walk while children come and go.
    std::vector<Ref<SceneObject>> Children() const;
    /// Follows "a/b" through direct children, inactive ones too; "." stays and ".." goes up.
    Ref<SceneObject> Find(std::string_view path) const;
    int SiblingIndex() const;
    /// An index beyond the ends counts as that end.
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
    /// Exact only where no turned object stands below an unevenly scaled one.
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
    /// Differs from an earlier reading if the world placement may have changed since; never 0.
    uint32_t PlacementVersion() const;

    template <class T>
    Ref<T> AddComponent() {
        return static_cast<T*>(AddComponent(TypeOf<T>()).Get());
    }
    Ref<Component> AddComponent(const ObjectType& type);
    /// Logs an unknown name and gives nothing.
    Ref<Component> AddComponent(std::string_view typeName);

    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> component = GetComponent<T>();
        return component ? component : AddComponent<T>();
    }

    int ComponentCount() const { return static_cast<int>(components_.size()); }
    Component& ComponentAt(int index) const { return *components_.at(index); }
    /// Calls one callback on each running component of this object.
    void Notify(void (Component::*callback)());

    // All look-ups match derived classes too, and disabled components.
    Ref<Component> GetComponent(const ObjectType& type) const { return FirstOwn(type.matches); }
    template <class T>
    Ref<T> GetComponent() const {
        return static_cast<T*>(FirstOwn(Is<T>));
    }
    template <class T>
    std::vector<Ref<T>> GetComponents() const {
        return Typed<T>(AllOwn(Is<T>));
    }
    /// On this object or the nearest one above it; ask the parent to leave this one out.
    template <class T>
    Ref<T> GetComponentAbove() const {
        return static_cast<T*>(FirstAbove(Is<T>));
    }
    /// Depth first, beginning with this object, whose own activity does not matter.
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
    /// Makes an object without telling anybody. Without a parent it is the root of a template.
    static SceneObject& CreateQuietly(std::string name, SceneObject* parent);
    static Family& SceneRoots();
    Component& Attach(const ObjectType& type);
    void Discard(Component& component);

    Family& Siblings() const;
    std::unique_ptr<SceneObject> LeaveParent();
    /// Moves the object into the scene or under a parent without telling anybody.
    void MoveQuietly(SceneObject* parent);
    void TellAllBelow(void (Component::*callback)());
    void UpdateActivity();
    void SpreadActivity(std::vector<Ref<Component>>& affected);
    static void CatchUp(const std::vector<Ref<Component>>& affected);
    void TearDown() override;
    void ExpireAllBelow();

    void NoteRestructured();
    void NoteMoved();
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
    bool dying_ = false;
    uint8_t layer_ = 0;
    SceneObject* parent_ = nullptr;
    Family children_;
    std::vector<std::unique_ptr<Component>> components_;
    std::string name_;
    std::string tag_;
};
