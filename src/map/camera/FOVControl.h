#pragma once

#include "engine/maths/Maths.h"
#include "engine/object/Ref.h"
#include "engine/scene/Component.h"
#include "map/models/CurveConfig.h"

namespace Qelt::Map {

/// The curve from the camera's height to its field of view.
class FOVConfig : public CurveConfig {
public:
    FOVConfig() { SetInfo(0, 15, 50, 5); }

    float GetFOV(float cameraHeight) const { return Maths::Clamp(GetValue(cameraHeight), 2, 170); }
};

/// Stored for an editor; the border clamp has numbers of its own.
class BorderClampConfig final : public CurveConfig {
public:
    static void Describe(Fields& fields);

    BorderClampConfig() { SetInfo(0, 15, 50, 5); }

    float zDeltaOffset = 450;
    float zBaseOffset = 450;
};

/// For a scene whose field of view follows a curve and not the camera settings. Its owner calls `UpdateFOV`.
class FOVControl final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<FOVConfig> config;

    void UpdateFOV();
    float GetFOV(float cameraHeight) const { return config ? config->GetFOV(cameraHeight) : 15; }

private:
    float lastCameraHeight_ = 0;
};

/// Notes a zoom and a layer on an object, for whoever wants to read them.
class MapZoom final : public Component {
public:
    static void Describe(Fields& fields);

    float CurrentZoom = 0;
    int layerID = 0;

    void SetZoom(float zoom) { CurrentZoom = zoom; }
    void SetMapLayerID(int id) { layerID = id; }
};

}  // namespace Qelt::Map
