#pragma once

#include "engine/scene/Component.h"

/// Rotates the active object "IconArrow" by 180 degrees at every click on the button of its own object.
class BtnGiftController : public Component {
protected:
    void FirstFrame() override;

private:
    void FlipArrow();

    Ref<SceneObject> arrow_;
};
