#pragma once

#include <string>

#include "base/SetIfNew.h"
#include "engine/maths/Rect.h"
#include "engine/object/Ref.h"
#include "map/kernel/BaseObject.h"
#include "map/kernel/GameMessageQueue.h"
#include "map/models/Placement.h"

namespace Qelt::Map {

namespace config {
struct MapObjectData;
}

/// The record of an object on the map. The record is active while the object should be visible.
class MapObjectData : public BaseObject {
public:
    using BaseObject::BaseObject;

    int GetEntityID() const { return id(); }
    virtual bool IsDynamicEntity() const { return false; }
    virtual int GetModelTemplateID() const = 0;
    /// Returns an empty path if there is no template.
    virtual const std::string& GetAssetPath(int lod) const = 0;
    /// Returns 0 if the object is in no group.
    virtual int GetModelLODGroupID() const { return 0; }
    /// If true, a `SparseGridObjectLayerData` does not show or hide the object when the viewport changes. Other layers
    /// do not check this value when the viewport changes.
    virtual bool IgnoreViewport() const { return false; }

    /// The ground that the object covers.
    virtual Rect GetBounds() const = 0;
    virtual Vector3 GetPosition() const = 0;
    virtual Vector3 GetScale() const = 0;
    virtual Quaternion GetRotation() const = 0;
    virtual void SetPosition(Vector3 position) = 0;
    virtual void SetScale(Vector3 scale) = 0;
    virtual void SetRotation(Quaternion rotation) = 0;
    Placement GetPlacement() const { return {GetPosition(), GetRotation(), GetScale()}; }

    virtual bool IsObjActive() const = 0;
    /// Returns true if the state has changed.
    virtual bool SetObjActive(bool active) = 0;

    /// Called by `ModelView` with the scene object of each new model.
    virtual void OnInit(Ref<SceneObject> /*object*/) {}

    // The map never calls the following three functions. A program that uses the map may override and call them.

    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnZoomChange(float /*zoom*/) {}

    int GetFlag() const { return flag(); }
    bool HasFlag(int flag) const { return HasObjectFlag(flag); }
    void SetFlag(int flag) { SetObjectFlag(flag); }
    void AddFlag(int flag) { AddObjectFlag(flag); }
    void RemoveFlag(int flag) { RemoveObjectFlag(flag); }
};

using IMapObjectData = MapObjectData;

/// The record of an object with a model template. The constructor computes the bounds from the template. The bounds
/// do not change when the object moves, and are empty if there is no template.
class ModelData : public MapObjectData {
public:
    ModelData(int id, int flag, const Placement& placement, int modelTemplateID);
    explicit ModelData(const config::MapObjectData& record);

    /// Used by the layer while it computes which records are visible. 0 at other times.
    int visibilityValue = 0;

    int GetModelTemplateID() const override { return modelTemplateID_; }
    void SetModelTemplateID(int id) { modelTemplateID_ = id; }
    const std::string& GetAssetPath(int lod) const override;

    Rect GetBounds() const override { return bounds_; }
    Vector3 GetPosition() const override { return placement_.position; }
    Vector3 GetScale() const override { return placement_.scale; }
    Quaternion GetRotation() const override { return placement_.rotation; }
    void SetPosition(Vector3 position) override { placement_.position = position; }
    void SetScale(Vector3 scale) override { placement_.scale = scale; }
    void SetRotation(Quaternion rotation) override { placement_.rotation = rotation; }

    bool IsObjActive() const override { return isActive_; }
    bool SetObjActive(bool active) override { return SetIfNew(isActive_, active); }

protected:
    void SetBounds(const Rect& bounds) { bounds_ = bounds; }

private:
    int modelTemplateID_;
    Placement placement_;
    Rect bounds_;
    bool isActive_ = false;
};

/// Sent when `MapObjectLayerData` has moved, rotated or scaled an object. Not sent when an object is scaled for the
/// camera's height.
struct GMMapObjectTransformChange : GameMessageTemplate<GMMapObjectTransformChange> {
    GMMapObjectTransformChange(const MapObjectData& changed, int layer) : data(changed), layerID(layer) {}

    const MapObjectData& data;
    int layerID;
};

}  // namespace Qelt::Map
