#include "engine/animation/Tween.h"

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"

struct Tween::Motion {
    ObjectRef target;
    float seconds;
    Callback<float> apply;
    double start = Time::GameSeconds();
    double end = Time::GameTimeAfter(seconds);
    Ease ease = [](float time) { return time * (2 - time); };
    Callback<> completed;
    bool over = false;

    void Advance() {
        over = Time::GameSeconds() >= end;
        apply(ease(over ? 1 : static_cast<float>(Time::GameSeconds() - start) / seconds));
        if (Time::GameSeconds() >= end) completed();
    }
};

Tween Tween::Start(ObjectRef target, float seconds, Callback<float> apply) {
    Tween tween;
    tween.motion_ = std::make_shared<Motion>(target, seconds, std::move(apply));
    Immortal<std::vector<Tween>>().push_back(tween);
    return tween;
}

Tween Tween::MoveAnchored(Ref<UiRect> rect, Vector2 end, float seconds) {
    return Start(rect, seconds, [rect, start = rect->AnchoredPosition(), end](float way) {
        rect->SetAnchoredPosition(Mix(start, end, way));
    });
}

Tween Tween::Fade(Ref<CanvasGroup> group, float end, float seconds) {
    return Start(group, seconds,
                 [group, start = group->Alpha(), end](float way) { group->SetAlpha(Maths::Lerp(start, end, way)); });
}

void Tween::AdvanceAll() {
    auto& tweens = Immortal<std::vector<Tween>>();
    for (size_t index = 0, count = tweens.size(); index < count; ++index) {
        const Tween tween = tweens[index];
        if (tween.IsRunning() && !Guard([&] { tween.motion_->Advance(); })) tween.Kill();
    }
    std::erase_if(tweens, [](const Tween& tween) { return !tween.IsRunning(); });
}

Tween Tween::SetEase(Ease ease) const {
    if (motion_) motion_->ease = std::move(ease);
    return *this;
}

Tween Tween::WhenCompleted(Callback<> completed) const {
    if (motion_) motion_->completed = std::move(completed);
    return *this;
}

void Tween::Kill() const {
    if (motion_) motion_->over = true;
}

bool Tween::IsRunning() const { return motion_ && !motion_->over && motion_->target; }
