/*
 * Runs the depth pass of the base class late in each frame, with the light found on its own
 * object.
 */
#include "rendering/shadows/CustomSelfShadow.h"

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(CustomSelfShadow);

void CustomSelfShadow::WhenEnabled() {
    SelfShadow::WhenEnabled();
    mainLight = Owner().GetComponent<Light>();
}

// In -1 all bits are set, so objects on every layer cast shadows.
void CustomSelfShadow::LateInFrame() { DepthPass(/*layerMask=*/-1); }
