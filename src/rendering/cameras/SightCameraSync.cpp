/*
 * Sums up the camera's movement in a vector property of a material. Enabling fetches the camera
 * and the material; each frame then adds the difference to the last position. Without a camera or
 * a material, the frames do nothing.
 */
#include "rendering/cameras/SightCameraSync.h"

#include "core/log/D.h"
#include "core/scenes/GameInstance.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SightCameraSync);

void SightCameraSync::WhenEnabled() {
    m_Camera = Game::Config::GameInstance::MainCameraTran();
    if (!m_Camera) return;
    // Starts from the current position, so movement while the component was disabled is not added.
    m_LastPosition = m_Camera->Position();
    const Ref<MeshRenderer> renderer = Owner().GetComponent<MeshRenderer>();
    m_Material = renderer ? renderer->SharedMaterial() : nullptr;
    if (!m_Material) Qelt::D::Error("SightCameraSync: {0} has no mesh renderer with a material.", Owner().Path());
}

void SightCameraSync::EachFrame() {
    if (!m_Camera || !m_Material) return;
    const Vector3 position = m_Camera->Position();
    // Stores the new position and subtracts the old one: from x = 2 to x = 5 adds 3.
    const Vector3 moved = position - std::exchange(m_LastPosition, position);
    m_Material->SetVector(kProperty, m_Material->GetVector(kProperty) + Vector4{moved.x, 0, moved.z, 0});
}
