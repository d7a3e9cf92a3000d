#pragma once

#include "engine/graphics/SpriteRenderer.h"
#include "engine/maths/Vector2.h"

namespace Qelt::Map {

/// The life of one cloud or shadow: it fades in, drifts along x, fades out and switches itself off.
class MapCloud final : public Component {
public:
    static void Describe(Fields& fields);

    /// In seconds.
    float FadeInTime = 0;
    /// In seconds; one value of the range is drawn in the cloud's first frame.
    Vector2 DurationTimeRandom{2, 6};
    /// In seconds.
    float FadeOutTime = 0;
    /// In units a second; one value of the range is drawn in the cloud's first frame.
    Vector2 MoveSpeedRandom{0.05f, 0.15f};
    std::vector<Ref<Sprite>> SpriteList;

    float StartZoom = 0;
    bool IsEnded = false;

    /// A zoom far from `StartZoom` lets the cloud fade out, unless its life has yet to begin.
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
