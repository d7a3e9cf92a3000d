#include "ui/actions/TrackAction.h"

#include "engine/scene/SceneObject.h"
#include "ui/actions/TrackMgr.h"

namespace Qelt {

TrackAction::TrackAction(std::shared_ptr<UICostantAction> ac, const std::string& trackName)
    : inner_(ac), track_(TrackMgr::GetTrack(trackName)), duration_(ac ? ac->GetDuration() : 0) {}

// Also clones the inner action. Otherwise both `TrackAction` objects would tick the same action.
TrackAction::TrackAction(const TrackAction& other)
    : Cloneable(other),
      inner_(other.inner_ ? other.inner_->Clone() : nullptr),
      track_(other.track_),
      duration_(other.duration_),
      elapsed_(other.elapsed_),
      warpedElapsed_(other.warpedElapsed_) {}

void TrackAction::Tick(float dt) {
    if (!inner_) return Stop();
    if (!inner_->IsStart()) return inner_->StartWithGameObject(GetTarget());

    elapsed_ = std::min(elapsed_ + dt, duration_);
    const float time = duration_ > 0 ? elapsed_ / duration_ : 1;
    const float route = track_ ? track_->RouteCurve.Evaluate(time) : time;
    const float step = route * duration_ - warpedElapsed_;
    warpedElapsed_ += step;
    // Because of rounding, the sum of the steps may be less than the duration. An infinite last step ends the inner
    // action in any case.
    inner_->Update(route >= 1 ? Maths::kInfinity : step);
    if (inner_->IsEnd()) Stop();
}

}  // namespace Qelt
