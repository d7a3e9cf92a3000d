#pragma once

#include "ui/actions/UIAction.h"

class TrackInfo;

namespace Qelt {

/// Runs an action with a fixed duration and changes its speed: the `RouteCurve` of a motion track maps the elapsed time
/// to the action's progress. If the track does not exist, the speed is constant. Ends when the curve first reaches 1.
class TrackAction : public Cloneable<TrackAction> {
public:
    TrackAction() = default;
    TrackAction(std::shared_ptr<UICostantAction> ac, const std::string& trackName);
    TrackAction(const TrackAction& other);

private:
    void Tick(float dt) override;

    UIActionPtr inner_;
    Ref<TrackInfo> track_;
    float duration_ = 0;
    float elapsed_ = 0;
    float warpedElapsed_ = 0;
};

}  // namespace Qelt
