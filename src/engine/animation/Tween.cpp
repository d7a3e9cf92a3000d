/*
 * Runs tweens from one global list, which shares ownership of each motion with the handles.
 * `AdvanceAll` steps the tweens that play by themselves; a sequence passes its own elapsed time
 * down to its parts, which may be sequences too. Each step computes the value from the elapsed
 * time, not from the previous step, so long frames do not add up errors. Callbacks may kill tweens
 * or start new ones, so the running state is checked again after them.
 */
#include "engine/animation/Tween.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"

struct Tween::Motion {
    struct Part {
        float at;
        std::shared_ptr<Motion> motion;
        bool hasEnded = false;
    };

    ObjectRef target;
    float seconds;
    Callback<float> apply;
    // The time runs from the creation of the tween, not from its first step.
    double start = Time::GameSeconds();
    /// `start` minus the small tolerance of `Time::GameTimeAfter`. Used to compute the end of the tween, so that
    /// rounding errors do not delay the end by one frame.
    double tolerantStart = Time::GameTimeAfter(1) - 1;
    // Halfway through the time, this ease has already reached 0.75.
    Ease ease = [](float time) { return time * (2 - time); };
    Callback<> updated;
    Callback<> completed;
    /// The tweens of a sequence, sorted by their start.
    std::vector<Part> parts;
    bool repeats = false;
    /// True if the tween was added to a sequence. The sequence then advances the tween, and `AdvanceAll` skips the
    /// tween.
    bool isPart = false;
    bool over = false;

    bool IsRunning() const { return !over && target; }

    void Advance() {
        if (Time::GameSeconds() < tolerantStart + seconds) return Show(Elapsed());
        if (!repeats || seconds <= 0) return Finish();
        // Brings all parts to their end, so that those still running get their last value and
        // their `completed` call before the next round.
        ShowParts(seconds);
        Rewind();
        // With a duration of 2 and 5 seconds passed, `rounds` is 2. The start moves by 4, and the
        // new round is shown at 1 second.
        const double rounds = std::floor((Time::GameSeconds() - tolerantStart) / seconds);
        start += rounds * seconds;
        tolerantStart += rounds * seconds;
        Show(Elapsed());
    }

    void Rewind() {
        for (Part& part : parts) {
            part.hasEnded = false;
            part.motion->Rewind();
        }
    }

    // Because of the tolerance, a new round can begin slightly before `start`, so negative values
    // become 0.
    float Elapsed() const { return std::max(0.0f, static_cast<float>(Time::GameSeconds() - start)); }

    void Show(float elapsed) {
        // The comparison gives exactly 1 at the end, and also avoids dividing by zero if the tween
        // has no duration.
        apply(ease(elapsed >= seconds ? 1 : elapsed / seconds));
        ShowParts(elapsed);
        if (IsRunning()) Guard(updated);
    }

    void ShowParts(float elapsed) {
        for (size_t index = 0; index < parts.size() && parts[index].at <= elapsed && IsRunning(); ++index) {
            // A copy, because a callback may insert parts and move the vector's elements. It also
            // keeps the motion alive during the call.
            const Part part = parts[index];
            Motion& motion = *part.motion;
            if (part.hasEnded || !motion.IsRunning()) continue;
            const bool ends = elapsed >= part.at + motion.seconds;
            // `over` stays false on a part that ends normally, so that `Rewind` can play it again.
            // A part that a long frame jumps over is still shown once, at its end.
            parts[index].hasEnded = ends;
            motion.Show(ends ? motion.seconds : elapsed - part.at);
            if (ends && motion.IsRunning()) Guard(motion.completed);
        }
    }

    void Finish() {
        Show(seconds);
        if (!IsRunning()) return;
        // Set before the callback, which therefore sees a tween that no longer runs.
        over = true;
        completed();
    }
};

namespace {

Immortal<std::vector<Tween>> gStartedTweens;

}  // namespace

Tween Tween::Start(ObjectRef target, float seconds, Callback<float> apply) {
    Tween tween;
    tween.motion_ = std::make_shared<Motion>(target, std::max(0.0f, seconds), std::move(apply));
    gStartedTweens->push_back(tween);
    return tween;
}

Tween Tween::Sequence(ObjectRef target) { return Start(target, 0, nullptr); }

// `seconds` is the latest end of all parts so far. Parts of 0.5 and 0.3 seconds start at 0 and
// 0.5, and the sequence lasts 0.8.
Tween Tween::Append(const Tween& part) const { return motion_ ? Insert(motion_->seconds, part) : *this; }

Tween Tween::Insert(float atSeconds, const Tween& part) const {
    if (!motion_ || !part.motion_) return *this;
    part.motion_->isPart = true;
    auto& parts = motion_->parts;
    // Parts with the same start stay in the order in which they were added. The part's duration is
    // read only here, so later additions to a nested sequence do not lengthen this one.
    parts.insert(std::ranges::upper_bound(parts, atSeconds, {}, &Motion::Part::at), {atSeconds, part.motion_});
    motion_->seconds = std::max(motion_->seconds, atSeconds + part.motion_->seconds);
    return *this;
}

void Tween::AdvanceAll() {
    std::vector<Tween>& tweens = *gStartedTweens;
    const auto playsByItself = [](const Tween& tween) { return tween.IsRunning() && !tween.motion_->isPart; };
    // Tweens started by a callback are added behind `count` and get their first step in the next
    // call. They can also move the vector's elements, hence the copy of the handle.
    for (size_t index = 0, count = tweens.size(); index < count; ++index) {
        const Tween tween = tweens[index];
        if (playsByItself(tween) && !Guard([&] { tween.motion_->Advance(); })) tween.Kill();
    }
    std::erase_if(tweens, std::not_fn(playsByItself));
}

Tween Tween::SetEase(Ease ease) const {
    if (motion_) motion_->ease = std::move(ease);
    return *this;
}

Tween Tween::RepeatForever() const {
    if (motion_) motion_->repeats = true;
    return *this;
}

Tween Tween::WhenUpdated(Callback<> updated) const {
    if (motion_) motion_->updated = std::move(updated);
    return *this;
}

Tween Tween::WhenCompleted(Callback<> completed) const {
    if (motion_) motion_->completed = std::move(completed);
    return *this;
}

void Tween::Kill() const {
    if (motion_) motion_->over = true;
}

bool Tween::IsRunning() const { return motion_ && motion_->IsRunning(); }
