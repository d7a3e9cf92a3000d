#pragma once

#include "engine/scene/Component.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

/// Forwards frames and changes of focus and pause to `SDKMgr`.
class SDKBehaviour : public Component {
private:
    void EachFrame() override { SDKMgr::Update(); }
    void WhenApplicationFocused(bool focused) override { SDKMgr::AppFocusChange(focused); }
    void WhenApplicationPaused(bool paused) override { SDKMgr::AppPauseChange(paused); }
};

}  // namespace Qelt
