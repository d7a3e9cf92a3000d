#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

class Material;

namespace Qelt::Map {

/// Moves a tree of objects to another layer of the scene for a while, one tree at a time.
class LayerHelper {
public:
    static void BeginSetLayerRecursively(SceneObject& gameObject, int layer);
    /// What has joined the tree meanwhile gets layer 0.
    static void RestoreLayerRecursively(SceneObject& gameObject);
};

namespace Utils {

/// Inactive objects included. Empty is ignored.
void SetLayerRecursively(Ref<SceneObject> go, int layerNumber);
/// At the end of the frame. A scene object is switched off at once, so that the next map neither finds nor shows it.
void DestroyGameObject(Ref<Object> obj);
inline Ref<SceneObject> GetRootTransform(const SceneObject& t) { return t.Topmost(); }
/// From an editor's list of objects, which the client does not have.
inline void HideGameObject(Ref<SceneObject> /*gameObject*/) {}

/// In the default font, turned about x.
Ref<SceneObject> CreateTextGameObject(std::string name, std::string text, Color color, int fontSize, float xRot);
/// All properties but the target's mask.
void CopyRiverMaterial(Ref<Material> src, Ref<Material> target);

bool IsPointerOverUIObject(Vector2 position);
inline bool IsPointerOverUIObjectTmp(Vector2 /*position*/) { return false; }

}  // namespace Utils
}  // namespace Qelt::Map
