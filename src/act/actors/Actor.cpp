/*
 * Creates, replaces and removes the node and model of an actor, and forwards changes of position,
 * colour and layer to them. `Load` or `LoadWithGameObject` comes first, because they create the
 * node. Models then pass through `OnAssetLoaded`, which attaches them and collects their animators
 * and renderers; an empty path skips that step. `ClearModel` is the counterpart: it forgets the
 * model and raises `modelGeneration_`, so that a background load started earlier is discarded when
 * it arrives.
 */
#include "act/actors/Actor.h"

#include "core/resources/ResourceCache.h"
#include "core/toolbox/CommonScene.h"
#include "engine/animation/StateAnimator.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Layers.h"
#include "ui/input/EventTriggerListener.h"

namespace Qelt::Act {

void Actor::Load(const std::string& assetPath, bool async, ResourceCache* resCache) {
    // The node exists before the model is requested, so an actor can be moved, renamed or given a
    // parent while its model is still loading.
    node_ = SceneObject::Create(name_);
    assetPath_ = assetPath;
    if (assetPath.empty()) {
        // The node doubles as the model. `OnAssetLoaded` does not run here, so the animator and
        // renderer fields stay empty.
        model_ = node_;
        onAssetLoaded_(model_);
    } else if (async) {
        LoadInBackground(resCache);
    } else {
        OnAssetLoaded(resCache ? resCache->Load<SceneObject>(assetPath) : ResourceMgr::LoadGameObject(assetPath));
    }
}

// Needs an actor owned by a `shared_ptr`; otherwise `weak_from_this` is empty and the model is
// unloaded on arrival. The callback remembers the generation at the start: if a load starts at 0
// and `ChangeDisplay` raises it to 1, the late model still carries 0 and is unloaded.
void Actor::LoadInBackground(ResourceCache* resCache) {
    // Do not use `Bind`: a bound callback is not called after the actor is destroyed, so the loaded model would stay in
    // the scene.
    const auto onLoaded = [weak = weak_from_this(), generation = modelGeneration_](Ref<SceneObject> object) {
        const std::shared_ptr<Actor> actor = weak.lock();
        if (actor && actor->modelGeneration_ == generation)
            actor->OnAssetLoaded(object);
        else
            ResourceMgr::Unload(object);
    };
    if (resCache)
        resCache->LoadAsync<SceneObject>(assetPath_, onLoaded);
    else
        ResourceMgr::LoadResourceAsync<SceneObject>(assetPath_, onLoaded);
}

void Actor::LoadWithGameObject(SceneObject& object) {
    node_ = SceneObject::Create(name_);
    // The node takes over the object's position first. `OnAssetLoaded` later sets the local
    // position to zero, which then leaves the object where it was.
    node_->SetPosition(object.Position());
    // An empty path tells `Unload` that there is no asset from which to make a copy for the cache.
    assetPath_.clear();
    // Keeps the object's size in the world, but not its rotation, which `OnAssetLoaded` resets.
    object.SetParent(node_, Keep::World);
    OnAssetLoaded(object);
}

void Actor::OnAssetLoaded(Ref<SceneObject> object) {
    if (!object) return D::Error("[Actor] Failed to load game object '" + assetPath_ + "'");
    // A component of the object may already have replaced the model while the object was loaded.
    if (!node_ || model_) return ResourceMgr::Unload(object);

    model_ = object;
    object->SetParent(node_, Keep::Local);
    object->SetLocalPosition(Vector3::Zero());
    object->SetLocalRotation(Quaternion::Identity());
    object->SetActive(true);
    // Code that runs during the activation may destroy the object or replace the model. Continuing
    // would then store components of the wrong model and report it to the handler.
    if (!object || model_ != object) return;

    animator_ = object->GetComponent<StateAnimator>();
    // Collected after `SetActive(true)`, because the search covers active objects only and a model
    // from the cache may arrive inactive. Parts that are activated later are not in these lists.
    animators_ = object->GetComponentsBelow<StateAnimator>(Among::Active);
    renderers_ = object->GetComponentsBelow<Renderer>(Among::Active);
    // Comes last, so the handler finds the animators and renderers already set.
    onAssetLoaded_(object);
}

void Actor::ChangeDisplay(const std::string& assetPath) {
    assetPath_ = assetPath;
    const Ref<SceneObject> previous = model_;
    // Must come before `OnAssetLoaded`, which rejects a new object while `model_` is set. If the
    // new model fails to load, the actor is left without one.
    ClearModel();
    // An actor created with an empty path uses its node as the model; unloading that would destroy
    // the actor's node.
    if (previous != node_) ResourceMgr::Unload(previous);
    OnAssetLoaded(ResourceMgr::LoadGameObject(assetPath));
}

void Actor::Unload(ResourceCache* resCache) {
    // Runs while `model_` is still set. A path that has not produced a model is not loaded again
    // just for the cache.
    if (resCache && !assetPath_.empty() && model_) CacheNewModel(*resCache);
    // `node_` is already null when the unloading starts, so code that runs during it finds an
    // actor without a node. The model is a child of the node and goes with it.
    ResourceMgr::Unload(std::exchange(node_, nullptr));
    ClearModel();
}

/// Caches a new copy of the model. The used model cannot be cached, because its colours, animations, listeners and
/// attached effects may have changed.
void Actor::CacheNewModel(ResourceCache& resCache) const {
    const Ref<SceneObject> model = ResourceMgr::LoadGameObject(assetPath_);
    if (!model) return;
    model->SetActive(false);
    // If the cache does not accept the copy, it still belongs to this function and would otherwise
    // stay in the scene.
    if (!resCache.Unload(assetPath_, model)) Destroy(model);
}

void Actor::ClearModel() {
    ++modelGeneration_;
    // A listener on the node outlives a change of model and is kept. One found on the model
    // disappears with it and must be forgotten, so that another can be stored.
    if (listener_ && &listener_->Owner() != node_.Get()) listener_ = nullptr;
    model_ = nullptr;
    animator_ = nullptr;
    animators_.clear();
    renderers_.clear();
}

bool Actor::SetName(std::string newName) {
    if (newName == name_) return false;
    name_ = std::move(newName);
    if (node_) node_->SetName(name_);
    return true;
}

Ref<SceneObject> Actor::FindTransformInChild(std::string_view name) const {
    return model_ ? Common::FindTransformInChild(*model_, name) : nullptr;
}

void Actor::SetParent(Ref<SceneObject> parent, Keep keep) {
    if (node_) node_->SetParent(parent, keep);
}

void Actor::OnInit(Ref<SceneObject> parent) {
    // The parent is set before the callback, so handlers see the node in its final place in the
    // scene.
    SetParent(parent, Keep::World);
    onInitialized();
}

void Actor::SetActive(bool active) {
    if (node_) node_->SetActive(active);
}

void Actor::SetGameObjectActive(bool active) {
    if (model_) model_->SetActive(active);
}

void Actor::SetPosition(Vector3 pos) {
    if (node_) node_->SetPosition(pos);
}

void Actor::SetLocalPosition(Vector3 pos) {
    if (node_) node_->SetLocalPosition(pos);
}

void Actor::SetLocalScale(Vector3 scale) {
    if (node_) node_->SetLocalScale(scale);
}

void Actor::SetRotation(Quaternion rotation) {
    if (node_) node_->SetLocalRotation(rotation);
}

void Actor::SetDirection(Vector3 direction) {
    if (direction != Vector3::Zero()) SetRotation(Quaternion::LookRotation(direction.Normalized()));
}

void Actor::LookAt(Vector3 targetPosition) {
    if (node_) node_->LookAt(targetPosition);
}

// If the model is the node itself, this moves the whole actor.
void Actor::SetInternalPosition(Vector3 pos) {
    if (model_) model_->SetPosition(pos);
}

void Actor::SetInternalLocalPosition(Vector3 pos) {
    if (model_) model_->SetLocalPosition(pos);
}

Ref<Component> Actor::AddTo(const Ref<SceneObject>& object, const ObjectType* type) {
    return object && type && type->isComponent && type->create ? object->AddComponent(*type) : nullptr;
}

Ref<Component> Actor::FindOn(const Ref<SceneObject>& object, const ObjectType* type) {
    return object && type ? object->GetComponent(*type) : nullptr;
}

void Actor::SetColor(std::string_view name, Color color) {
    for (const Ref<Renderer>& renderer : renderers_) {
        // A renderer may have been destroyed since the list was filled. A model that is loaded
        // later does not receive the colour.
        if (renderer) renderer->Overrides().SetColor(name, color);
    }
}

void Actor::SetLayer(std::string_view layerName) {
    const std::optional<int> layer = Layers::NumberOf(layerName);
    if (!layer) return D::Error("[Actor] There is no layer '{0}'.", layerName);
    // Includes inactive objects, unlike the renderer list, so parts that are activated later are
    // already on the right layer.
    if (model_) Layers::SetRecursively(*model_, *layer, Among::All);
}

}  // namespace Qelt::Act
