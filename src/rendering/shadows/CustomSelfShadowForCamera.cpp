/*
 * Ties the depth pass to one camera by subscribing to its BeforeDraw event while the component is
 * enabled. Without a camera, an error is logged and no depth pass runs.
 */
#include "rendering/shadows/CustomSelfShadowForCamera.h"

#include "core/log/D.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(CustomSelfShadowForCamera);

void CustomSelfShadowForCamera::Describe(Fields& fields) {
    SelfShadow::Describe(fields);
    // Added here and not in the base class, because CustomSelfShadow takes the light from its own
    // object.
    fields.Field("mainLight", &CustomSelfShadowForCamera::mainLight);
    fields.Field("ShadowRenderMask", &CustomSelfShadowForCamera::ShadowRenderMask);
}

void CustomSelfShadowForCamera::WhenEnabled() {
    SelfShadow::WhenEnabled();
    // Needs the shadow map that the base class has just created. Nearest filtering reads single
    // stored depths instead of mixing neighbours.
    ShadowMap().SetFilter(TextureFilter::Nearest);
    watched_ = Owner().GetComponent<Camera>();
    if (!watched_) return Qelt::D::Error("CustomSelfShadowForCamera: {0} has no camera.", Owner().Path());
    watched_->BeforeDraw().Add(Bind(this, &CustomSelfShadowForCamera::BeforeCameraDraws));
}

void CustomSelfShadowForCamera::WhenDisabled() {
    // The binding must match the one passed to Add, or the camera would keep calling this
    // component.
    if (watched_) watched_->BeforeDraw().Remove(Bind(this, &CustomSelfShadowForCamera::BeforeCameraDraws));
    SelfShadow::WhenDisabled();
}
