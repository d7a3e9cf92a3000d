#pragma once

#include "engine/scene/SceneObject.h"

class Camera;
class Canvas;
class Image;

namespace Public {

class UIHelper {
public:
    template <class T>
    static Ref<T> GetComponent(Ref<SceneObject> object, std::string_view path) {
        const Ref<SceneObject> holder = path.empty() ? object : GetChild(object, path, /*fuzzy=*/true);
        return holder ? holder->GetComponent<T>() : nullptr;
    }
    static Ref<SceneObject> GetChild(Ref<SceneObject> object, std::string_view path, bool fuzzy);
    static void SetImage(Ref<Image> image, const std::string& assetPath, bool asyncMode);
    /// Converts a world position, as `camera` sees it, to a position on the canvas. Returns zero if the conversion
    /// fails.
    static Vector2 WorldToUIPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera);
};

}  // namespace Public
