#include <cmath>

#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "rendering/shadows/CustomSelfShadow.h"
#include "rendering/shadows/CustomSelfShadowForCamera.h"
#include "rendering/shadows/PlanarShadow.h"
#include "rendering/shadows/TeskShadow.h"

/// The controls of the scene "Shadows" call the operations of this component.
class ShadowsScene final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("sky", &ShadowsScene::sky_);
        fields.Field("hour", &ShadowsScene::hour_);
        fields.Field("self", &ShadowsScene::self_);
        fields.Field("forCamera", &ShadowsScene::forCamera_);
        fields.Field("tesk", &ShadowsScene::tesk_);
        fields.Field("planar", &ShadowsScene::planar_);
        fields.Field("planarMaterial", &ShadowsScene::planarMaterial_);
        fields.Field("casters", &ShadowsScene::casters_);
        fields.Operation("MoveSun", &ShadowsScene::MoveSun);
        fields.Operation("SetSoft", &ShadowsScene::SetSoft);
        fields.Operation("UseSelf", &ShadowsScene::UseSelf);
        fields.Operation("UseForCamera", &ShadowsScene::UseForCamera);
        fields.Operation("UseTesk", &ShadowsScene::UseTesk);
        fields.Operation("UsePlanar", &ShadowsScene::UsePlanar);
    }

private:
    void FirstFrame() override { MoveSun(hour_); }

    /// Moves the sun from the left (`hour` 0) through the south (0.5) to the right (1).
    void MoveSun(float hour) {
        hour_ = hour;
        sky_->SetEulerAngles({30 + 22 * std::sin(hour * Maths::kPi), std::lerp(95.0f, -95.0f, hour), 0});

        // Places the shadow camera near the soldier and lets it look in the direction of the sunlight.
        tesk_->mFollowTargetOffsetPos = Vector3{0, 0.3f, 0.2f} - sky_->Forward() * 0.6f;
        tesk_->Owner().SetPosition(tesk_->followTarget->Position() + tesk_->mFollowTargetOffsetPos);
        tesk_->Owner().SetRotation(sky_->Rotation());
    }

    void SetSoft(bool soft) { self_->ONPCF = forCamera_->ONPCF = soft; }

    void UseSelf(bool on) { self_->SetEnabled(on); }
    void UseForCamera(bool on) { forCamera_->SetEnabled(on); }

    void UseTesk(bool on) {
        tesk_->SetEnabled(on);
        MoveSun(hour_);
    }

    void UsePlanar(bool on) {
        planar_->SetEnabled(on);
        for (const Ref<SceneObject>& root : casters_) {
            for (const Ref<Renderer>& renderer : root->GetComponentsBelow<Renderer>(Among::All)) {
                if (renderer->castsShadow) renderer->SetMoreMaterials(std::vector(on ? 1 : 0, planarMaterial_));
            }
        }
    }

    /// The sun is attached to this object and moves around the hamlet with it.
    Ref<SceneObject> sky_;
    float hour_ = 0;
    Ref<CustomSelfShadow> self_;
    Ref<CustomSelfShadowForCamera> forCamera_;
    Ref<TeskShadow> tesk_;
    Ref<PlanarShadow> planar_;
    Ref<Material> planarMaterial_;
    std::vector<Ref<SceneObject>> casters_;
};

REGISTER_TYPE(ShadowsScene);
