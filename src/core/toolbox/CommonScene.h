#pragma once

#include "core/log/D.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

/// Searching and changing the tree of scene objects.
namespace Qelt::Common {

/// Looks for a name or path among the children of `root`, then below each child in turn. Inactive objects count.
Ref<SceneObject> FindTransformInChild(const SceneObject& root, std::string_view name);
inline Ref<SceneObject> FindObjInChild(const SceneObject& root, std::string_view name) {
    return FindTransformInChild(root, name);
}

/// The root's own component if it has one, otherwise that of the named descendant. With `doCheck` a missing
/// descendant is warned of.
template <class T>
Ref<T> FindComponentInObjChild(const SceneObject& root, std::string_view childName, bool doCheck = true) {
    if (const Ref<T> own = root.GetComponent<T>()) return own;
    if (const Ref<SceneObject> child = FindObjInChild(root, childName)) return child->GetComponent<T>();
    if (doCheck)
        D::Warning("对象 {0} 的子对象中，没有找到名为 {1} 的 {2} 控件.", root.Name(), childName, TypeOf<T>().name);
    return nullptr;
}

/// With `fuzzy`, each step of the path may lie anywhere below the one before. A miss is logged.
Ref<SceneObject> FindChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy = true);

/// The names below `top` down to `obj`, joined by "/"; without `top`, from the scene's root.
std::string GetHierarchyPath(const SceneObject& obj, Ref<SceneObject> top = {});
inline std::string GetGameObjectHierarchyPath(const SceneObject& go) { return go.Path(); }

/// For the renderers below `trans` that have the material `org`, or any material.
void ReplaceMaterial(const SceneObject& trans, Ref<Material> org, Ref<Material> newMat);
void ReplaceMaterial(const SceneObject& trans, Ref<Material> newMat);

/// For the object and all below it, active or not.
void TraverseSetLayer(SceneObject& obj, int layer);
/// Inactive descendants keep their layer. An unknown name is logged and changes nothing.
void SetLayer(Ref<SceneObject> obj, std::string_view layer, bool recursive = true);

/// The children go at the end of the frame.
void DestroyChildren(const SceneObject& gameObject);

/// Plays a state of the first state animator on the object or its active descendants; false without one.
bool TryPlayGameObjectAni(const SceneObject& ob, const std::string& aniName);

/// Ends the program, which starts anew with the same options a second later.
void RestartApp();

}  // namespace Qelt::Common
