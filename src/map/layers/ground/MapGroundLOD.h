#pragma once

#include "engine/scene/Component.h"
#include "map/models/CurveConfig.h"

class Renderer;

namespace Qelt::Map {

/// How often the ground's texture repeats, by the camera's height.
class TextureTilingConfig final : public CurveConfig {};

/// Keeps the "_Tiling" of a ground's shared material in step with the zoom of the map that is loaded when it is
/// switched on.
class MapGroundLOD final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<TextureTilingConfig> textureTiling;

    void UpdateLOD(float zoom);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// The first renderer at or below the object, unless one was given.
    Ref<Renderer> renderer_;
};

}  // namespace Qelt::Map
