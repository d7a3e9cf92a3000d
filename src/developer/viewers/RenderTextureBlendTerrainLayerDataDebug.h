#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

class Text;

namespace Qelt::Map {

class RenderTextureBlendTerrainLayerData;

/// Shows the ground's LOD in a label. Draws two viewports: in cyan the viewport of the ground's last update, in blue
/// the map's current viewport.
class RenderTextureBlendTerrainLayerDataDebug final : public Gizmo {
public:
    static constexpr char kLabelTemplate[] = "Assets/Tools/Map/GroundLabel.prefab";

    static void Describe(Fields& fields);

    /// The observed ground. If it is missing, nothing is shown.
    std::weak_ptr<const RenderTextureBlendTerrainLayerData> layerData;
    /// Stored, but not used.
    bool showGizmo = true;

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    void DrawGizmos(GizmoPen& pen) override;
    static void DrawCube(GizmoPen& pen, Vector3 center, Vector2 size, Color color);

    Ref<SceneObject> canvas_;
    Ref<Text> label_;
};

}  // namespace Qelt::Map
