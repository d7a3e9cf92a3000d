#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/Ref.h"

class Camera;
class SceneObject;

/// The layers of the battlefield, and searches for objects under the pointer.
class LayerUtils {
public:
    static constexpr int LAYER_UI = 5;
    static constexpr int LAYER_GROUND = 8;
    static constexpr int LAYER_TERRAIN = 9;
    static constexpr int LAYER_SPRITE = 18;
    static constexpr int LAYER_FORMATION = 19;
    static constexpr float RAY_DIS = 500;

    static constexpr int CLICK_GROUND_RAY_LAYER = 1 << LAYER_GROUND;
    static constexpr int CLICK_SPRITE_RAY_LAYER = 1 << LAYER_SPRITE;
    static constexpr int CLICK_TERRAIN_RAY_LAYER = 1 << LAYER_TERRAIN;
    static constexpr int CLICK_FORMATION_RAY_LAYER = 1 << LAYER_FORMATION;
    static constexpr int CLICK_NEXTUNLOCK_RAY_LAYER = CLICK_GROUND_RAY_LAYER;

    static void SetGameObjectLayer(int layerToSet, SceneObject& go, bool includeChildren);
    /// Returns the nearest object with a collider at a screen point, or null. `cullingLayer` is a mask of layers, such
    /// as `CLICK_GROUND_RAY_LAYER`.
    static Ref<SceneObject> ObjectAt(const Camera& cam, Vector2 point, int cullingLayer);
    /// Returns the nearest object with a collider under the first finger, or under the mouse if no finger touches the
    /// screen. Returns null if there is no such object.
    static Ref<SceneObject> GetGameObjectByRaycast(const Camera& cam, int cullingLayer);
};
