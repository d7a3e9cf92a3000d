/*
 * Connects the engine to `SDKMgr`: forwards each frame and each change of focus or pause to the
 * modules.
 */
#pragma once

#include "engine/scene/Component.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

class SDKBehaviour : public Component {
private:
    void EachFrame() override { SDKMgr::Update(); }
    void WhenApplicationFocused(bool focused) override { SDKMgr::AppFocusChange(focused); }
    void WhenApplicationPaused(bool paused) override { SDKMgr::AppPauseChange(paused); }
};

}  // namespace Qelt
