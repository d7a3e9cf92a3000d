#pragma once

#include "core/log/D.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Common {

/// Searches for a name or path among the children of `root`, then recursively below each child. Includes inactive
/// objects.
Ref<SceneObject> FindTransformInChild(const SceneObject& root, std::string_view name);
inline Ref<SceneObject> FindObjInChild(const SceneObject& root, std::string_view name) {
    return FindTransformInChild(root, name);
}

/// Returns the component `T` of `root` or, if there is none, of the descendant named `childName`. With `doCheck`, logs
/// a warning if there is no such descendant.
template <class T>
Ref<T> FindComponentInObjChild(const SceneObject& root, std::string_view childName, bool doCheck = true) {
    if (const Ref<T> own = root.GetComponent<T>()) return own;
    if (const Ref<SceneObject> child = FindObjInChild(root, childName)) return child->GetComponent<T>();
    if (doCheck)
        D::Warning("对象 {0} 的子对象中，没有找到名为 {1} 的 {2} 控件.", root.Name(), childName, TypeOf<T>().name);
    return nullptr;
}

/// With `fuzzy`, each object of the path may be at any depth below the previous one. Logs an error and returns null if
/// there is no such path.
Ref<SceneObject> FindChildByPath(Ref<SceneObject> root, std::string_view path, bool fuzzy = true);

/// Returns the path of `obj` below `top`, such as "Panel/Button". Without `top`, the path begins with the name of the
/// root object.
std::string GetHierarchyPath(const SceneObject& obj, Ref<SceneObject> top = {});
inline std::string GetGameObjectHierarchyPath(const SceneObject& go) { return go.Path(); }

/// For each renderer on a descendant of `trans`, replaces the first material if it is `org`.
void ReplaceMaterial(const SceneObject& trans, Ref<Material> org, Ref<Material> newMat);
/// Replaces the first material of each renderer on a descendant of `trans`. Skips renderers without a material.
void ReplaceMaterial(const SceneObject& trans, Ref<Material> newMat);

/// Sets the layer of the object and all its descendants, including inactive ones.
void TraverseSetLayer(SceneObject& obj, int layer);
/// Sets the layer of the object and, with `recursive`, of its active descendants. Logs an error and does nothing if the
/// layer is unknown.
void SetLayer(Ref<SceneObject> obj, std::string_view layer, bool recursive = true);

/// Destroys the children at the end of the frame.
void DestroyChildren(const SceneObject& gameObject);

/// Plays the state `aniName` of the first state animator on the object or its active descendants. Returns false if
/// there is no animator.
bool TryPlayGameObjectAni(const SceneObject& ob, const std::string& aniName);

/// Exits the program after this frame. The program starts again a second later, with the same options.
void RestartApp();

}  // namespace Qelt::Common
