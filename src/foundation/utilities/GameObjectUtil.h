#pragma once

#include "engine/scene/SceneObject.h"

class Camera;
class Canvas;
class UiRect;

/// Helpers for layers, animations and UI coordinates. If the object or its component is missing, they log an error and
/// do nothing; conversions return (0, 0).
class GameObjectUtil {
public:
    /// Sets the layer of the object and its active descendants.
    static void SetLayerFromName(Ref<SceneObject> object, std::string_view layerName);

    // The next two functions use the object's `ClipPlayer`.

    static void AnimationPlay(Ref<SceneObject> object, std::string_view name);
    static bool AnimationIsPlaying(Ref<SceneObject> object, std::string_view name);

    /// Uses the object's `StateAnimator`.
    static void AnimatorPlay(Ref<SceneObject> object, const std::string& name);

    /// Converts a screen point, despite the name, into the canvas's coordinates.
    static Vector2 WorldToUIPoint(Ref<Canvas> canvas, Vector2 screenPoint);
    /// Converts a screen point, despite the name, into the coordinates of `rect`.
    static Vector2 WorldToUIPointEx(Ref<Canvas> canvas, Vector2 screenPoint, Ref<UiRect> rect);
    /// Returns the canvas point at which `worldCamera` shows the world position.
    static Vector2 WorldToUIPoint2(Ref<Canvas> canvas, Vector3 worldPosition, Ref<Camera> worldCamera);
};
