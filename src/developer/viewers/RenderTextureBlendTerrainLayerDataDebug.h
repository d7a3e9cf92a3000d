#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

class Text;

namespace Qelt::Map {

class RenderTextureBlendTerrainLayerData;

/// Shows the ground's current and previous level of detail in a label. Draws the map's viewport as it was at the
/// ground's last update in cyan, and as it is now in blue.
class RenderTextureBlendTerrainLayerDataDebug final : public Gizmo {
public:
    static constexpr char kLabelTemplate[] = "Assets/Tools/Map/GroundLabel.prefab";

    static void Describe(Fields& fields);

    /// The observed ground. If it is missing, nothing is shown.
    std::weak_ptr<const RenderTextureBlendTerrainLayerData> layerData;
    /// Has no effect.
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
