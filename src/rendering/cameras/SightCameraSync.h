#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

class Material;

/// Adds the main camera's movement over the ground to "_LightDir" of its mesh renderer's material, so that a glint
/// travels with the eye. That is the shared material: all that use it follow, and one of these is enough for them.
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
