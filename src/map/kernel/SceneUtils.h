#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

class Material;

namespace Qelt::Map {

/// Moves a tree of objects to another scene layer and back. Only one tree can be moved at a time.
class LayerHelper {
public:
    static void BeginSetLayerRecursively(SceneObject& gameObject, int layer);
    /// Objects that were added to the tree after `BeginSetLayerRecursively` get layer 0.
    static void RestoreLayerRecursively(SceneObject& gameObject);
};

namespace Utils {

/// Includes inactive objects. Does nothing if `go` is null.
void SetLayerRecursively(Ref<SceneObject> go, int layerNumber);
/// Destroys the object at the end of the frame. A scene object is deactivated immediately, so that the next map does
/// not find it.
void DestroyGameObject(Ref<Object> obj);
inline Ref<SceneObject> GetRootTransform(const SceneObject& t) { return t.Topmost(); }
/// Does nothing, because only an editor has a list of objects in which an object can be hidden.
inline void HideGameObject(Ref<SceneObject> /*gameObject*/) {}

/// Uses the default font. `xRot` is the rotation about x in degrees.
Ref<SceneObject> CreateTextGameObject(std::string name, std::string text, Color color, int fontSize, float xRot);
/// Copies all properties and keywords except the river mask. Does nothing if a material is null.
void CopyRiverMaterial(Ref<Material> src, Ref<Material> target);

bool IsPointerOverUIObject(Vector2 position);
inline bool IsPointerOverUIObjectTmp(Vector2 /*position*/) { return false; }

}  // namespace Utils
}  // namespace Qelt::Map
