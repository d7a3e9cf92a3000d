#pragma once

#include "engine/scene/Component.h"
#include "map/models/CurveConfig.h"

class Renderer;

namespace Qelt::Map {

/// Maps the camera's height to the number of repetitions of the ground's texture.
class TextureTilingConfig final : public CurveConfig {};

/// Sets "_Tiling" of the ground's shared material when the map's zoom changes. Must be enabled after the map has been
/// created.
class MapGroundLOD final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<TextureTilingConfig> textureTiling;

    void UpdateLOD(float zoom);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// If null, `WhenEnabled` searches the object and its active descendants for a renderer.
    Ref<Renderer> renderer_;
};

}  // namespace Qelt::Map
