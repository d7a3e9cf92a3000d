#pragma once

#include "engine/graphics/SpriteRenderer.h"
#include "engine/maths/Vector2.h"

namespace Qelt::Map {

/// A cloud, or the shadow of a cloud. Moves along x, fades in and out, then deactivates its scene object.
class MapCloud final : public Component {
public:
    static void Describe(Fields& fields);

    /// In seconds.
    float FadeInTime = 0;
    /// The range of durations between the two fades, in seconds.
    Vector2 DurationTimeRandom{2, 6};
    /// In seconds.
    float FadeOutTime = 0;
    /// The range of speeds, in units per second.
    Vector2 MoveSpeedRandom{0.05f, 0.15f};
    std::vector<Ref<Sprite>> SpriteList;

    float StartZoom = 0;
    bool IsEnded = false;

    /// If the zoom is far from `StartZoom`, the cloud fades out. Has no effect before the cloud's first frame.
    void SetZoom(float zoom);
    void FadeOut() { liveTime_ = fadeOutBegin_; }
    void DoEnd();

    void FirstFrame() override;
    void EachFrame() override;

private:
    void UpdateMove();
    void UpdateFadeIn();
    void UpdateFadeOut();

    Ref<SpriteRenderer> renderer_;
    float speed_ = 1;
    float liveTime_ = 0;
    float fadeOutBegin_ = 0;
    float fadeOutEnd_ = 0;
};

}  // namespace Qelt::Map
