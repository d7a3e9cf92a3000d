#pragma once

#include "engine/maths/Maths.h"
#include "engine/object/Ref.h"
#include "engine/scene/Component.h"
#include "map/models/CurveConfig.h"

namespace Qelt::Map {

/// Maps the camera's height to its field of view.
class FOVConfig : public CurveConfig {
public:
    FOVConfig() { SetInfo(0, 15, 50, 5); }

    float GetFOV(float cameraHeight) const { return Maths::Clamp(GetValue(cameraHeight), 2, 170); }
};

/// Nothing reads this asset. `MapCameraBorderClampByCurve` has its own numbers.
class BorderClampConfig final : public CurveConfig {
public:
    static void Describe(Fields& fields);

    BorderClampConfig() { SetInfo(0, 15, 50, 5); }

    float zDeltaOffset = 450;
    float zBaseOffset = 450;
};

/// Sets the field of view of the map's camera by a curve. Call `UpdateFOV` in each frame.
class FOVControl final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<FOVConfig> config;

    void UpdateFOV();
    float GetFOV(float cameraHeight) const { return config ? config->GetFOV(cameraHeight) : 15; }

private:
    float lastCameraHeight_ = 0;
};

class MapZoom final : public Component {
public:
    static void Describe(Fields& fields);

    float CurrentZoom = 0;
    int layerID = 0;

    void SetZoom(float zoom) { CurrentZoom = zoom; }
    void SetMapLayerID(int id) { layerID = id; }
};

}  // namespace Qelt::Map
