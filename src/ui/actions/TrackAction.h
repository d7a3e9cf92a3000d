#pragma once

#include "ui/actions/UIAction.h"

class TrackInfo;

namespace Qelt {

/// Runs a timed action, with its progress given by the track's route curve, or linear if the track does not exist. Ends
/// when the route first reaches 1.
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
