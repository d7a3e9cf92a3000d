#pragma once

#include "engine/scene/SceneObject.h"

/// Object trees as data. A template is JSON, one object a node:
///
///     {"name": "Ok", "include": "Assets/UI/Kit/Button.prefab", "active": true, "layer": 5, "tag": "",
///      "position": [0, 0, 0], "rotation": [0, 0, 90], "scale": [1, 1, 1],
///      "components": {"Spinner": {"speed": 2, "enabled": false}, "Spinner#2": {}},
///      "children": [{"name": "Label"}]}
///
/// A node with "include" starts as that template. Its components override the included ones field by field (null
/// removes one), and its children do the same with included children of their name. The layer is inherited.
class Templates {
public:
    /// Builds a tree that is in no scene and gets no life-cycle callbacks. What is wrong is logged with `source` and
    /// line, and the rest is built.
    static Ref<SceneObject> Read(const Json& json, const std::string& source);

    /// Copies a template or a live object with all that is stored; references inside it point into the copy. The copy
    /// has its name "X(Clone)", its parent and its fields before its first callback runs.
    static Ref<SceneObject> Copy(const SceneObject& original, Ref<SceneObject> parent = {});
    /// Copies a template or a live object to a position and rotation in the world.
    static Ref<SceneObject> Copy(const SceneObject& original, Vector3 position, Quaternion rotation,
                                 Ref<SceneObject> parent = {});
    /// Puts copies of the children of `scene` at the root, under their own names, and brings them to life together.
    static void CopyAsScene(const SceneObject& scene);

private:
    class Builder;
    class Copier;

    static SceneObject& CopyQuietly(const SceneObject& original, Ref<SceneObject> parent);
    static Ref<SceneObject> BringToLife(SceneObject& copy);
};
