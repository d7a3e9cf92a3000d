#pragma once

#include "ui/actions/UIAction.h"

class TrackInfo;

namespace Qelt {

/// Runs an action with a fixed duration at a changing speed. The `RouteCurve` of a motion track maps the elapsed time
/// to the progress of the action, both from 0 to 1. The action ends when its progress reaches 1. If the track does not
/// exist, the speed is constant.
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
