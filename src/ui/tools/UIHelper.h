#pragma once

#include "engine/scene/SceneObject.h"

class Camera;
class Canvas;
class Image;

namespace Public {

class UIHelper {
public:
    /// Of the object itself for an empty path, else of the child that a fuzzy search finds; empty if either is missing.
    template <class T>
    static Ref<T> GetComponent(Ref<SceneObject> object, std::string_view path) {
        const Ref<SceneObject> holder = path.empty() ? object : GetChild(object, path, /*fuzzy=*/true);
        return holder ? holder->GetComponent<T>() : nullptr;
    }
    static Ref<SceneObject> GetChild(Ref<SceneObject> object, std::string_view path, bool fuzzy);
    /// By full asset path.
    static void SetImage(Ref<Image> image, const std::string& assetPath, bool asyncMode);
    /// Where a point that `camera` sees lies on the canvas; zero if the canvas is not in view there.
    static Vector2 WorldToUIPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera);
};

}  // namespace Public
