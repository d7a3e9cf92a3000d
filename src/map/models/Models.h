#pragma once

#include "map/kernel/ObjectPool.h"
#include "map/models/GameObjectPool.h"

namespace Qelt::Map {

class ModelLODGroup;

/// The model of a map object, usually one pooled scene object. The destructor returns the scene object to the pool. A
/// model without a scene object is never active, and its position is the one that was passed to the constructor.
class ModelBase {
public:
    virtual ~ModelBase() = default;

    Ref<SceneObject> gameObject() const { return object_.Get(); }
    Ref<SceneObject> transform() const { return gameObject(); }
    Vector3 position() const { return object_ ? object_->Position() : placement_.position; }
    Quaternion rotation() const { return object_ ? object_->Rotation() : placement_.rotation; }
    Vector3 scaling() const { return object_ ? object_->LocalScale() : placement_.scale; }
    bool active() const { return object_ && object_->IsActiveItself(); }
    void SetActive(bool active);
    /// Sets `SceneObject::Layer` of the scene object and all its descendants. Does nothing if `layer` is 0, or if the
    /// scene object already has this layer.
    void SetGameObjectLayer(int layer);

protected:
    ModelBase(const Placement& placement, PooledObject object = {})
        : placement_(placement), object_(std::move(object)) {}

    /// Returns an object from the map's pool, or an empty handle if the template is unknown.
    static PooledObject RequireObject(int modelTemplateID, int lod, const Placement& placement);
    /// Returns the scene object and transfers its ownership to the caller.
    Ref<SceneObject> DetachObject() { return object_.Detach(); }

private:
    Placement placement_;
    PooledObject object_;
};

using Model = std::unique_ptr<ModelBase>;

/// A model without a scene object.
class ModelPlaceholder final : public ModelBase, public Recycled<ModelPlaceholder> {
public:
    static Model Require(const Placement& placement) { return Model(new ModelPlaceholder(placement)); }

private:
    using ModelBase::ModelBase;
};

/// Shows the prefab of one LOD.
class ReusableModel final : public ModelBase, public Recycled<ReusableModel> {
public:
    static Model Require(int modelTemplateID, int lod, const Placement& placement);

private:
    using ModelBase::ModelBase;
};

/// Shows the prefab of one LOD. Shows nothing if another object, the group's leader, shows the whole group at that LOD.
class GroupLODModel final : public ModelBase, public Recycled<GroupLODModel> {
public:
    static Model Require(int modelTemplateID, int lod, const ModelLODGroup* group, bool isLeader,
                         const Placement& placement);

private:
    using ModelBase::ModelBase;
};

/// Shows a flat picture of the object from above.
class RenderTextureModel final : public ModelBase, public Recycled<RenderTextureModel> {
public:
    static Model Require(int modelTemplateID, const Placement& placement);
    ~RenderTextureModel() override;

private:
    RenderTextureModel(int modelTemplateID, const Placement& placement, Ref<SceneObject> quad)
        : ModelBase(placement, {quad, {}}), modelTemplateID_(modelTemplateID) {}

    int modelTemplateID_;
};

}  // namespace Qelt::Map
