#pragma once

#include "map/kernel/ObjectPool.h"
#include "map/models/GameObjectPool.h"

namespace Qelt::Map {

class ModelLODGroup;

/// What stands in the scene for one object: as a rule one pooled scene object, which goes back when the model ends. A
/// model without one answers the placement that it was given, and is never active.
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
    /// Moves all parts of the object. Layer 0 is ignored.
    void SetGameObjectLayer(int layer);

protected:
    ModelBase(const Placement& placement, PooledObject object = {})
        : placement_(placement), object_(std::move(object)) {}

    /// An object from the map's pool; empty for an unknown template.
    static PooledObject RequireObject(int modelTemplateID, int lod, const Placement& placement);
    /// For a model whose object goes back to something other than a pool.
    Ref<SceneObject> DetachObject() { return object_.Detach(); }

private:
    Placement placement_;
    PooledObject object_;
};

using Model = std::unique_ptr<ModelBase>;

/// A model that shows nothing.
class ModelPlaceholder final : public ModelBase, public Recycled<ModelPlaceholder> {
public:
    static Model Require(const Placement& placement) { return Model(new ModelPlaceholder(placement)); }

private:
    using ModelBase::ModelBase;
};

/// Shows the template's object for one LOD.
class ReusableModel final : public ModelBase, public Recycled<ReusableModel> {
public:
    static Model Require(int modelTemplateID, int lod, const Placement& placement);

private:
    using ModelBase::ModelBase;
};

/// Shows the template's object for one LOD, but nothing at the LOD where the group's leader shows all its objects.
class GroupLODModel final : public ModelBase, public Recycled<GroupLODModel> {
public:
    static Model Require(int modelTemplateID, int lod, const ModelLODGroup* group, bool isLeader,
                         const Placement& placement);

private:
    using ModelBase::ModelBase;
};

/// Shows a flat picture of the template from above.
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
