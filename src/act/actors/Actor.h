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

/// Controls a named node of the scene, with a model as its child.
///
///     const auto knight = ActorMgr::CreateActor("Knight", "Assets/Knight.prefab");
///     knight->SetPosition({2, 0, 1});
///     knight->PlayAnimation("attack");
///
/// The model can be loaded later than the node, and an `Actor` can exist longer than its node and model. If the node or
/// model is missing, the functions that need it do nothing or return a default value.
class Actor : public std::enable_shared_from_this<Actor> {
public:
    explicit Actor(std::string name) : name_(std::move(name)) {}

    float BodyRadius = 2.5f;
    Callback<> onShown;
    Callback<> onHidden;
    Callback<> onInitialized;
    Callback<float> onZoomChanged;

    const std::string& Name() const { return name_; }
    /// Also renames the node. Returns false if the name is unchanged. Does not update `ActorMgr`: use
    /// `ActorMgr::RenameActor` for registered actors.
    bool SetName(std::string newName);

    // Loading

    /// True while the node exists. The model may be missing or still loading; see `ActorTransform`.
    bool IsLoaded() const { return static_cast<bool>(node_); }
    Ref<SceneObject> ActorNode() const { return node_; }
    Ref<SceneObject> transform() const { return node_; }
    /// Returns the model, or null if it is not loaded.
    Ref<SceneObject> ActorTransform() const { return model_; }
    Ref<SceneObject> FindTransformInChild(std::string_view name) const;
    /// `handler` is called with each model that is loaded after this call.
    void SetAssetLoadHandler(Callback<Ref<SceneObject>> handler) { onAssetLoaded_ = std::move(handler); }
    /// Replaces the model immediately, even if the previous one is still loading.
    void ChangeDisplay(const std::string& assetPath);
    /// Destroys the node and the model. If `resCache` is not null and the model was loaded from a path, adds a new copy
    /// of the model to `resCache`.
    void Unload(ResourceCache* resCache);

    void SetParent(Ref<SceneObject> parent, Keep keep);
    void SetActive(bool active);
    /// Activates or deactivates the model, not the node.
    void SetGameObjectActive(bool active);
    /// True if the model itself is active, even if an object above it is not.
    bool IsActive() const { return model_ && model_->IsActiveItself(); }

    // Position, rotation and scale of the node. Rotation and scale are local.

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
    /// Ignores a zero vector.
    void SetDirection(Vector3 direction);
    /// Turns towards a point in the parent's space.
    void SetRotationLookAt(Vector3 pos) { SetDirection(pos - localPosition()); }
    /// Turns towards a point in world space.
    void LookAt(Vector3 targetPosition);

    // Position and scale of the model

    Vector3 internalPosition() const { return model_ ? model_->Position() : Vector3::Zero(); }
    void SetInternalPosition(Vector3 pos);
    Vector3 internalLocalPosition() const { return model_ ? model_->LocalPosition() : Vector3::Zero(); }
    void SetInternalLocalPosition(Vector3 pos);
    void SetPositionOffset(Vector3 offset) { SetInternalLocalPosition(offset); }
    Vector3 ModelLocalScale() const { return model_ ? model_->LocalScale() : Vector3::One(); }

    // Components of the node. The functions return null if the node is missing or the type is not a component.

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
    /// Returns the component of type `T`. Adds the component if it is missing.
    template <class T>
    Ref<T> CheckComponent() {
        return node_ ? node_->GetOrAddComponent<T>() : nullptr;
    }

    // Components of the model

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

    // Pointer events. They require an `EventTriggerListener` on the node, a collider on or below the object with the
    // listener, and a camera with a `ColliderPicker`. A missing listener is logged as a warning.

    void AddListener(std::string_view eventType, UIEvent::Listener handler);
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler);
    /// Uses the `EventTriggerListener` of the model if the node has none. If `unique` is true, first removes all
    /// handlers of the event.
    void AddListener(EventTriggerType eventType, UIEvent::Listener handler, bool unique);
    /// An empty `handler` removes all handlers of the event.
    void RemoveListener(std::string_view eventType, const UIEvent::Listener& handler);
    void RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler);
    void RemoveAllListener(EventTriggerType eventType) { RemoveListener(eventType, nullptr); }
    void SetEventTriggerListenerEnable(bool enabled);

    // Animation. States and times are those of the first layer of the animator on the model's root.

    /// Fades from the current animation to `aniName`. `t` is the start position in the new animation, from 0 to 1.
    /// `atd` is the duration of the fade, as a fraction of the previous animation's length.
    void SetAnimation(const std::string& aniName, SpeedControlType speedType, float t, float atd);
    void PlayAnimation(const std::string& name);
    /// True if `aniName` is the current animation, even if it has finished, or if the animator is fading to `aniName`.
    bool IsPlayingAnimation(const std::string& aniName) const;
    bool IsFadingAnimation() const;
    /// During a fade, returns the time in the previous animation.
    float GetCurrentNormalizedTime() const;
    bool HasState(const std::string& aimName) const;
    void PauseAnimation();
    /// Sets the animation speed to 1 and ignores the time scales.
    void ResumeAnimation();
    void SetSpeedFactor(SpeedControlType type, float speedFactor);
    const std::map<SpeedControlType, float>& TimeScaleMap() const { return timeScales_; }
    /// The names of all clips. May contain duplicates.
    std::vector<std::string> GetAnimationNames() const;
    /// The names of all clips, without duplicates.
    std::vector<std::string> GetAllAnimationStateNames() const;
    float GetAnimatorValue(const std::string& name) const;
    /// Does nothing if the animator is not running.
    void SetAnimatorValue(const std::string& name, float value);
    /// Sets the animator's parameters "LookAtYaw" and "LookAtPitch", in degrees. An animator with only one layer is not
    /// changed.
    void SetLookAtPosition(Vector3 point);
    void SetLookAtPosition(float yaw, float pitch);
    Vector3 CurrentLookAtPosition() const { return lookAtPosition_; }

    // Appearance and sound

    /// Changes the colour only for this actor. Shared materials do not change.
    void SetColor(std::string_view name, Color color);
    void SetLayer(std::string_view layerName);
    /// Returns null, because actors have no sound source.
    Ref<SoundSource> ActorAudioSource() const { return nullptr; }

    // Functions similar to those of `MapObjectData`. Actors are not part of the game map, so the map never calls these
    // functions.

    int EntityId() const { return 0; }
    void SetEntityId(int /*id*/) {}
    int GetEntityID() const { return EntityId(); }
    bool IsDynamicEntity() const { return true; }
    bool IgnoreViewport() const { return ignoredEntity_; }
    void SetEntityIgnored(bool ignored) { ignoredEntity_ = ignored; }
    /// Always empty, even if the model was loaded from a path.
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
    void ClearModel();
    void CacheNewModel(ResourceCache& resCache) const;

    /// Stores the listener of `holder` if no listener is stored yet.
    void FindListener(const Ref<SceneObject>& holder);
    bool CanAddListener() const;
    bool CanRemoveListener() const;

    void PlayAnimation(const Ref<StateAnimator>& animator, const std::string& animationName, SpeedControlType speedType,
                       float t, float atd);

    std::string name_;
    std::string assetPath_;
    Ref<SceneObject> node_;
    /// A child of the node. An actor that was created with an empty asset path uses the node itself until
    /// `ChangeDisplay` is called.
    Ref<SceneObject> model_;
    /// Incremented when the model is removed, so that a model that is still loading can be recognised as stale.
    int modelGeneration_ = 0;
    Callback<Ref<SceneObject>> onAssetLoaded_;

    Ref<StateAnimator> animator_;
    std::vector<Ref<StateAnimator>> animators_;
    std::vector<Ref<Renderer>> renderers_;
    Ref<EventTriggerListener> listener_;

    /// The time scale of the last played animation.
    SpeedControlType speedControlType_ = SpeedControlType::SCT_CONSTANT;
    std::map<SpeedControlType, float> timeScales_{{SpeedControlType::SCT_CONSTANT, 1},
                                                  {SpeedControlType::SCT_SHOW_TIME, 1}};
    Vector3 lookAtPosition_;
    bool ignoredEntity_ = true;
};

}  // namespace Qelt::Act
