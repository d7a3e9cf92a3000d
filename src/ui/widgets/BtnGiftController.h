#pragma once

#include "engine/scene/Component.h"

/// A click on the button on this object rotates the object "IconArrow" by 180 degrees.
class BtnGiftController : public Component {
protected:
    void FirstFrame() override;

private:
    void FlipArrow();

    Ref<SceneObject> arrow_;
};
