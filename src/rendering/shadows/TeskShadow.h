#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Projector.h"

/// A cheap shadow for a few objects. The camera on this component's object renders their silhouettes, and a projector
/// draws the silhouettes onto the objects behind them. Most settings are read only when the component is enabled.
class TeskShadow final : public Component {
public:
    static void Describe(Fields& fields);

    /// Half the width of the box in which shadows are cast and received.
    float Size = 0;
    /// The length of the box in which shadows are cast and received.
    float Depth = 0;
    /// The layers that cast shadows.
    int CameraLayerMask = 0;
    /// The layers that receive shadows.
    int ProjectorLayerMask = 0;
    Color ShadowColor = Color::Black();
    int textureSize = 1024;
    /// If set, the component's object becomes a root object and follows the target, with the offset that it had when
    /// the component was enabled.
    Ref<SceneObject> followTarget;
    Vector3 mFollowTargetOffsetPos;

    // The next six fields are not used, but templates may contain them.

    Vector3 ShadowDir = Vector3::Down();
    Vector3 rayDirOffset;
    Ref<SceneObject> rayTarget;
    float rayDistance = 30;
    Ref<Camera> pCamera;
    bool forceOn = false;

    // The next four fields are set when the component is enabled.

    Ref<Camera> fCamera;
    Ref<Projector> fProjector;
    Ref<RenderTexture> fRT;
    Ref<Material> fMaterial;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    void SetUpCamera();
    void SetUpProjector();
};
