#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

class Material;

/// Adds the main camera's horizontal movement to "_LightDir" of the material on this object's mesh renderer, so that
/// highlights move with the camera. The component changes the shared material, so one component is enough for all
/// renderers with this material.
class SightCameraSync final : public Component {
public:
    static constexpr std::string_view kProperty = "_LightDir";

private:
    void WhenEnabled() override;
    void EachFrame() override;

    Ref<SceneObject> m_Camera;
    Vector3 m_LastPosition;
    Ref<Material> m_Material;
};
