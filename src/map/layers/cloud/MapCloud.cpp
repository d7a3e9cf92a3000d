/*
 * Moves a cloud sprite along the x axis while it fades in, stays visible and fades out.
 * `FirstFrame` draws the random duration, speed and sprite, and sets the times that `EachFrame`
 * compares with the cloud's age. After the last of these times, the object is deactivated and
 * marked as ended.
 */
#include "map/layers/cloud/MapCloud.h"

#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

constexpr float kForceFadeOutZoomDelta = 0.2f;

}  // namespace

REGISTER_TYPE(MapCloud);

void MapCloud::Describe(Fields& fields) {
    fields.Field("FadeInTime", &MapCloud::FadeInTime);
    fields.Field("DurationTimeRandom", &MapCloud::DurationTimeRandom);
    fields.Field("FadeOutTime", &MapCloud::FadeOutTime);
    fields.Field("MoveSpeedRandom", &MapCloud::MoveSpeedRandom);
    fields.Field("SpriteList", &MapCloud::SpriteList);
}

void MapCloud::SetZoom(float zoom) {
    // The zoom is compared with `StartZoom` and not with the previous zoom, so slow zooming also
    // triggers the fade.
    if (std::abs(zoom - StartZoom) > kForceFadeOutZoomDelta) FadeOut();
}

void MapCloud::DoEnd() {
    Owner().SetActive(false);
    IsEnded = true;
}

void MapCloud::FirstFrame() {
    liveTime_ = 0;
    IsEnded = false;
    fadeOutBegin_ = FadeInTime + Random::Range(DurationTimeRandom.x, DurationTimeRandom.y);
    fadeOutEnd_ = fadeOutBegin_ + FadeOutTime;
    speed_ = Random::Range(MoveSpeedRandom.x, MoveSpeedRandom.y);
    renderer_ = Owner().GetComponent<SpriteRenderer>();
    // Without a renderer or sprites, the cloud still moves and ends on time.
    if (!renderer_ || SpriteList.empty()) return;
    renderer_->sprite = SpriteList[Random::Range(0, static_cast<int>(SpriteList.size()))];
    renderer_->sortingOrder = MapDef::LAYER_SORTING_CLOUD;
}

void MapCloud::EachFrame() {
    liveTime_ += Time::Delta();
    UpdateMove();
    if (liveTime_ < fadeOutBegin_) {
        UpdateFadeIn();
    } else if (liveTime_ <= fadeOutEnd_) {
        UpdateFadeOut();
    } else {
        DoEnd();
    }
}

void MapCloud::UpdateMove() { Owner().SetPosition(Owner().Position() + Vector3::Right() * (speed_ * Time::Delta())); }

void MapCloud::UpdateFadeIn() {
    // If `FadeInTime` is 0, the comparison fails and the division by 0 is never reached.
    if (renderer_) renderer_->color.a = liveTime_ < FadeInTime ? liveTime_ / FadeInTime : 1;
}

void MapCloud::UpdateFadeOut() {
    if (!renderer_) return;
    const float remaining = fadeOutEnd_ - liveTime_;
    // Fades evenly from the current alpha, even if the fade-in was incomplete. With alpha 1, steps
    // of 0.1 and 0.5 remaining, alpha becomes 0.8, then 0.8 * (1 - 0.1 / 0.4) = 0.6. The limit of
    // 0.01 avoids dividing by 0.
    renderer_->color.a = remaining > 0.01f ? Maths::Lerp(renderer_->color.a, 0, Time::Delta() / remaining) : 0;
}

}  // namespace Qelt::Map
