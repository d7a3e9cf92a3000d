#pragma once

#include "engine/scene/Component.h"

/// Flips the scene's active object "IconArrow" at every click of the button on its own object.
class BtnGiftController : public Component {
protected:
    void FirstFrame() override;

private:
    void FlipArrow();

    Ref<SceneObject> arrow_;
};
