#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

class Material;

/// Adds the main camera's horizontal movement to "_LightDir" of its mesh renderer's material, so that highlights move
/// with the camera. It changes the shared material, so one component is enough for all renderers with this material.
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
