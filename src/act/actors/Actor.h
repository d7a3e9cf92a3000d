#pragma once

#include <map>

#include "act/actors/SpeedControlType.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "ui/input/UIEvent.h"

class Renderer;
class SoundSource;
class StateAnimator;

namespace Qelt {
class EventTriggerListener;
class ResourceCache;
}  // namespace Qelt

namespace Qelt::Act {

/// A named thing on the stage that acts play on: a node in the scene, with a model below it.
///
///     const auto knight = ActorMgr::CreateActor("Knight", "Assets/Knight.prefab");
///     knight->SetPosition({2, 0, 1});
///     knight->PlayAnimation("attack");
///
/// The model may come later than the node, and whoever holds an actor may outlast both. What needs one that is missing
/// does nothing, or answers as an object at the origin would.
class Actor : public std::enable_shared_from_this<Actor> {
public:
    explicit Actor(std::string name) : name_(std::move(name)) {}

    float BodyRadius = 2.5f;
    Callback<> onShown;
    Callback<> onHidden;
    Callback<> onInitialized;
    Callback<float> onZoomChanged;

    const std::string& Name() const { return name_; }
    /// Renames the node too; false if that is its name already. The registry learns of it only by `RenameActor`.
    bool SetName(std::string newName);

    // Loading
    /// From the start of loading until the node is gone. The model may still be on its way: see `ActorTransform`.
    bool IsLoaded() const { return static_cast<bool>(node_); }
    Ref<SceneObject> ActorNode() const { return node_; }
    Ref<SceneObject> transform() const { return node_; }
    /// The model.
    Ref<SceneObject> ActorTransform() const { return model_; }
    Ref<SceneObject> FindTransformInChild(std::string_view name) const;
    /// The handler is called with each model that arrives from now on.
    void SetAssetLoadHandler(Callback<Ref<SceneObject>> handler) { onAssetLoaded_ = std::move(handler); }
    /// Replaces the model at once, also one that is still on its way.
    void ChangeDisplay(const std::string& assetPath);
    /// Destroys the node with its model. For an actor that was loaded by its path, a new model is parked in `resCache`,
    /// if there is one.
    void Unload(ResourceCache* resCache);

    void SetParent(Ref<SceneObject> parent, Keep keep);
    void SetActive(bool active);
    /// Switches the model itself, and not the node.
    void SetGameObjectActive(bool active);
    /// Whether the model itself is switched on.
    bool IsActive() const { return model_ && model_->IsActiveItself(); }

    // Placement of the node; rotation and scale are local
    Vector3 position() const { return GetPosition(); }
    Vector3 GetPosition() const { return node_ ? node_->Position() : Vector3::Zero(); }
    void SetPosition(Vector3 pos);
    Vector3 localPosition() const { return node_ ? node_->LocalPosition() : Vector3::Zero(); }
    void SetLocalPosition(Vector3 pos);
    Vector3 LocalScale() const { return node_ ? node_->LocalScale() : Vector3::One(); }
    void SetLocalScale(Vector3 scale);
    Vector3 GetScale() const { return LocalScale(); }
    void SetScale(Vector3 scale, bool /*ignoreModelScale*/ = false) { SetLocalScale(scale); }
    Quaternion GetRotation() const { return node_ ? node_->LocalRotation() : Quaternion::Identity(); }
    void SetRotation(Quaternion rotation);
    /// Zero changes nothing.
    void SetDirection(Vector3 direction);
    /// Faces a point in the parent's space.
    void SetRotationLookAt(Vector3 pos) { SetDirection(pos - localPosition()); }
    /// Faces a point in the world.
    void LookAt(Vector3 targetPosition);

    // Placement of the model
    Vector3 internalPosition() const { return model_ ? model_->Position() : Vector3::Zero(); }
    void SetInternalPosition(Vector3 pos);
    Vector3 internalLocalPosition() const { return model_ ? model_->LocalPosition() : Vector3::Zero(); }
    void SetInternalLocalPosition(Vector3 pos);
    void SetPositionOffset(Vector3 offset) { SetInternalLocalPosition(offset); }
    Vector3 ModelLocalScale() const { return model_ ? model_->LocalScale() : Vector3::One(); }

    // Components of the node. An unknown or null type gives nothing.
    Ref<Component> AddComponent(const ObjectType* type) { return AddTo(node_, type); }
    Ref<Component> AddComponent(std::string_view typeName) { return AddComponent(ObjectType::Find(typeName)); }
    Ref<Component> GetComponent(const ObjectType* type) const { return FindOn(node_, type); }
    Ref<Component> GetComponent(std::string_view typeName) const { return GetComponent(ObjectType::Find(typeName)); }
    template <class T>
    Ref<T> AddComponent() {
        return node_ ? node_->AddComponent<T>() : nullptr;
    }
    template <class T>
    Ref<T> GetComponent() const {
        return node_ ? node_->GetComponent<T>() : nullptr;
    }
    template <class T>
    Ref<T> GetComponentInChildren() const {
        return node_ ? node_->GetComponentBelow<T>(Among::Active) : nullptr;
    }
    /// The component of that class, which is added if there is none.
    template <class T>
    Ref<T> CheckComponent() {
        return node_ ? node_->GetOrAddComponent<T>() : nullptr;
    }

    // The same for the model
    Ref<Component> AddGameObjectComponent(const ObjectType* type) { return AddTo(model_, type); }
    Ref<Component> AddGameObjectComponent(std::string_view typeName) {
        return AddGameObjectComponent(ObjectType::Find(typeName));
    }
    Ref<Component> GetGameObjectComponent(const ObjectType* type) const { return FindOn(model_, type); }
    Ref<Component> GetGameObjectComponent(std::string_view typeName) const {
        return GetGameObjectComponent(ObjectType::Find(typeName));
    }
    template <class T>
    Ref<T> AddGameObjectComponent() {
        return model_ ? model_->AddComponent<T>() : nullptr;
    }
    template <class T>
    Ref<T> GetGameObjectComponent() const {
        return model_ ? model_->GetComponent<T>() : nullptr;
    }
    template <class T>
    Ref<T> CheckGameObjectComponent() {
        return model_ ? model_->GetOrAddComponent<T>() : nullptr;
    }

    // Pointer events. They need an `EventTriggerListener` on the node, a collider on or below it, and a camera with a
    // `ColliderPicker`. A missing listener is warned of.
    void AddListener(std::string_view eventType, UIEvent::Listener handler);
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler);
    /// Also takes the model's listener. With `unique`, the handler replaces all others of its event.
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler, bool unique);
    /// An empty handler removes all handlers of the event.
    void RemoveListener(std::string_view eventType, const UIEvent::Listener& handler);
    void RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler);
    void RemoveAllListener(EventTriggerType eventType) { RemoveListener(eventType, nullptr); }
    void SetEventTriggerListenerEnable(bool enabled);

    // Animation. Questions go to the first layer of the model's own animator.
    /// Cross-fades all animators in the model. `t` is the normalised time to begin at, `atd` that of the fade.
    void SetAnimation(const std::string& aniName, SpeedControlType speedType, float t, float atd);
    void PlayAnimation(const std::string& name);
    /// Also true while the animation is being faded to.
    bool IsPlayingAnimation(const std::string& aniName) const;
    /// During a fade the current state, and with it the normalised time, is still the old one.
    bool IsFadingAnimation() const;
    float GetCurrentNormalizedTime() const;
    bool HasState(const std::string& aimName) const;
    void PauseAnimation();
    /// At speed 1, whatever the time scales are.
    void ResumeAnimation();
    void SetSpeedFactor(SpeedControlType type, float speedFactor);
    const std::map<SpeedControlType, float>& TimeScaleMap() const { return timeScales_; }
    /// The names of the clips, some of them more than once.
    std::vector<std::string> GetAnimationNames() const;
    /// The names of the clips, each once.
    std::vector<std::string> GetAllAnimationStateNames() const;
    float GetAnimatorValue(const std::string& name) const;
    /// Works only while the animator runs.
    void SetAnimatorValue(const std::string& name, float value);
    /// Sets "LookAtYaw" (0 to 360) and "LookAtPitch" (-90 to 90) on an animator of several layers.
    void SetLookAtPosition(Vector3 point);
    void SetLookAtPosition(float yaw, float pitch);
    Vector3 CurrentLookAtPosition() const { return lookAtPosition_; }

    // Looks and sound
    /// Colours this actor's renderers alone; their materials stay as they are.
    void SetColor(std::string_view name, Color color);
    void SetLayer(std::string_view layerName);
    /// Always empty: an actor's sounds go through the sound act.
    Ref<SoundSource> ActorAudioSource() const { return nullptr; }

    // What the map asks of an entity
    int EntityId() const { return 0; }
    /// Stores nothing.
    void SetEntityId(int /*id*/) {}
    int GetEntityID() const { return EntityId(); }
    bool IsDynamicEntity() const { return true; }
    bool IgnoreViewport() const { return ignoredEntity_; }
    void SetEntityIgnored(bool ignored) { ignoredEntity_ = ignored; }
    /// Empty: the map has nothing to load, since an actor brings its own model.
    std::string GetAssetPath() const { return {}; }
    Bounds GetBounds() const { return {Vector3::Zero(), {3, 0, 3}}; }
    bool IsLocalBounds() const { return true; }
    void OnInit(Ref<SceneObject> parent);
    void OnShow() const { onShown(); }
    void OnHide() const { onHidden(); }
    void OnZoomChange(float zoom) const { onZoomChanged(zoom); }

private:
    friend class ActorMgr;

    static Ref<Component> AddTo(const Ref<SceneObject>& object, const ObjectType* type);
    static Ref<Component> FindOn(const Ref<SceneObject>& object, const ObjectType* type);

    void Load(const std::string& assetPath, bool async, ResourceCache* resCache);
    void LoadWithGameObject(SceneObject& object);
    void LoadInBackground(ResourceCache* resCache);
    void OnAssetLoaded(Ref<SceneObject> object);
    void ForgetModel();
    void ParkNewModel(ResourceCache& resCache) const;

    /// Takes the listener of `holder` unless one was found before.
    void LookForListener(const Ref<SceneObject>& holder);
    bool CanAddListener() const;
    bool CanRemoveListener() const;

    void PlayAnimation(const Ref<StateAnimator>& animator, const std::string& animationName, SpeedControlType speedType,
                       float t, float atd);

    std::string name_;
    std::string assetPath_;
    Ref<SceneObject> node_;
    /// A child of the node, or the node itself for an actor without an asset.
    Ref<SceneObject> model_;
    /// Rises whenever the model is given up, so that one which was ordered before is known when it arrives.
    int modelGeneration_ = 0;
    Callback<Ref<SceneObject>> onAssetLoaded_;

    Ref<StateAnimator> animator_;
    std::vector<Ref<StateAnimator>> animators_;
    std::vector<Ref<Renderer>> renderers_;
    Ref<EventTriggerListener> listener_;

    /// That of the animation that was played last.
    SpeedControlType speedControlType_ = SpeedControlType::SCT_CONSTANT;
    std::map<SpeedControlType, float> timeScales_{{SpeedControlType::SCT_CONSTANT, 1},
                                                  {SpeedControlType::SCT_SHOW_TIME, 1}};
    Vector3 lookAtPosition_;
    bool ignoredEntity_ = true;
};

}  // namespace Qelt::Act
