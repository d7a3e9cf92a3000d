#pragma once

#include "engine/scene/SceneObject.h"

class Camera;
class Canvas;
class UiRect;

/// Layers, animations and UI points. Without its object or component an operation logs a line and changes nothing;
/// conversions then give (0, 0).
class GameObjectUtil {
public:
    /// For the object and its active descendants.
    static void SetLayerFromName(Ref<SceneObject> object, std::string_view layerName);

    /// For the object's clip player.
    static void AnimationPlay(Ref<SceneObject> object, std::string_view name);
    static bool AnimationIsPlaying(Ref<SceneObject> object, std::string_view name);
    /// For the object's state animator.
    static void AnimatorPlay(Ref<SceneObject> object, const std::string& name);

    /// From a screen point, despite the name, to a point of the canvas's own rect.
    static Vector2 WorldToUIPoint(Ref<Canvas> canvas, Vector2 screenPoint);
    /// From a screen point, despite the name, to a point of `rect`.
    static Vector2 WorldToUIPointEx(Ref<Canvas> canvas, Vector2 screenPoint, Ref<UiRect> rect);
    /// The point of the canvas that covers a world position as `worldCamera` sees it.
    static Vector2 WorldToUIPoint2(Ref<Canvas> canvas, Vector3 worldPosition, Ref<Camera> worldCamera);
};
