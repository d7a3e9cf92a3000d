#pragma once

#include "engine/scene/SceneObject.h"

/// Reads and copies object trees. A template is JSON with one node per object:
///
///     {"name": "Ok", "include": "Assets/UI/Kit/Button.prefab", "active": true, "layer": 5, "tag": "",
///      "position": [0, 0, 0], "rotation": [0, 0, 90], "scale": [1, 1, 1],
///      "components": {"Spinner": {"speed": 2, "enabled": false}, "Spinner#2": {}},
///      "children": [{"name": "Label"}]}
///
/// A node with "include" starts as a copy of that template, and its other members change the copy. Fields in
/// "components" replace single fields of the copied components. A component with the value null is removed. A child
/// with the name of a copied child changes that child in the same way; other children are added.
///
/// The default layer is the parent's. The key of a second component of the same type needs a suffix, as in
/// "Spinner#2".
class Templates {
public:
    /// Builds a template. `WhenCreated` and `WhenEnabled` are not called on its components. Errors are logged with
    /// `source` and line, and the faulty parts are skipped.
    static Ref<SceneObject> Read(const Json& json, const std::string& source);

    /// Copies a template or an object of the scene, with all stored fields. References between copied objects refer to
    /// the copies. The copy is named "X(Clone)". Name, parent and fields are set before the first callback.
    static Ref<SceneObject> Copy(const SceneObject& original, Ref<SceneObject> parent = {});
    /// Places the copy at a position and rotation in the world.
    static Ref<SceneObject> Copy(const SceneObject& original, Vector3 position, Quaternion rotation,
                                 Ref<SceneObject> parent = {});
    /// Adds copies of the children of `scene` as root objects, with their original names.
    static void CopyAsScene(const SceneObject& scene);

private:
    class Builder;
    class Copier;

    static SceneObject& CopyWithoutCallbacks(const SceneObject& original, Ref<SceneObject> parent);
    static Ref<SceneObject> Activate(SceneObject& copy);
};
