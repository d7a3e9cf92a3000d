// The predefined tweens.

#include <algorithm>
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"

namespace {

/// Reads the start value at the first step. Calls `show` in every step with the target, the start value and the
/// progress.
template <class Target, class Value, class Show>
Tween StartFrom(Ref<Target> target, Value (Target::*read)() const, float seconds, Show show) {
    // The start value is read late, so that earlier parts of a sequence have already moved the
    // target. It is then kept, so a repeating tween starts each round from the same value.
    return Tween::Start(target, seconds, [target, read, show, first = std::optional<Value>()](float way) mutable {
        if (!first) first = (*target.*read)();
        show(*target, *first, way);
    });
}

/// The offsets at which a shake changes direction. The first and the last are zero.
std::vector<Vector3> SwingsOf(const Tween::Shaking& shaking, float seconds) {
    constexpr int kMostSwings = 10'000;
    // A vibrato of 10 over 0.5 seconds gives 5 swings and 6 offsets. The minimum of 2 leaves at
    // least one offset between the two zeros, and the maximum limits the memory.
    const int count = std::clamp(Maths::TruncateToInt(static_cast<float>(shaking.vibrato) * seconds), 2, kMostSwings);
    std::vector<Vector3> swings(count + 1);
    float angle = Random::Range(0.0f, 360.0f);
    for (int index = 1; index < count; ++index) {
        swings[index] = Quaternion::Euler(0, 0, angle) * Vector3::Right() * shaking.strength;
        // With a randomness of 90, the direction turns by 90 to 270 degrees.
        angle += 180 + Random::Range(-shaking.randomness, shaking.randomness);
    }
    return swings;
}

/// Returns the length of the path up to each point.
std::vector<float> LengthsUpTo(const std::vector<Vector3>& points) {
    std::vector<float> lengths{0};
    for (size_t index = 1; index < points.size(); ++index)
        lengths.push_back(lengths.back() + Distance(points[index - 1], points[index]));
    return lengths;
}

/// The point at a distance along the path. `lengths` is the result of `LengthsUpTo`.
Vector3 PointAlong(const std::vector<Vector3>& points, const std::vector<float>& lengths, float distance) {
    // With lengths 0, 3 and 7 and a distance of 5, `next` is 2 and the result is halfway between
    // the last two points. `upper_bound` skips equal lengths, so duplicate points never give a
    // segment of length 0 to `InverseLerp`.
    const size_t next = std::ranges::upper_bound(lengths, distance) - lengths.begin();
    // Reached if an ease returns less than 0, which makes the distance negative.
    if (next == 0) return points.front();
    if (next == points.size()) return points.back();
    return Lerp(points[next - 1], points[next], Maths::InverseLerp(lengths[next - 1], lengths[next], distance));
}

}  // namespace

Tween Tween::Fade(Ref<CanvasGroup> group, float end, float seconds) {
    return StartFrom(group, &CanvasGroup::Alpha, seconds, [end](CanvasGroup& faded, float first, float way) {
        faded.SetAlpha(Maths::Lerp(first, end, way));
    });
}

Tween Tween::MoveAnchored(Ref<UiRect> rect, Vector2 end, float seconds) {
    return StartFrom(rect, &UiRect::AnchoredPosition, seconds, [end](UiRect& moved, Vector2 first, float way) {
        moved.SetAnchoredPosition(Mix(first, end, way));
    });
}

Tween Tween::MoveLocal(Ref<SceneObject> object, Vector3 end, float seconds) {
    return StartFrom(object, &SceneObject::LocalPosition, seconds, [end](SceneObject& moved, Vector3 first, float way) {
        moved.SetLocalPosition(Mix(first, end, way));
    });
}

// Sets the position outright, so of two such tweens on one object, the one applied last wins in
// each frame.
Tween Tween::Move(Ref<SceneObject> object, Vector3 end, float seconds) {
    return StartFrom(object, &SceneObject::Position, seconds,
                     [end](SceneObject& moved, Vector3 first, float way) { moved.SetPosition(Mix(first, end, way)); });
}

Tween Tween::MoveBy(Ref<SceneObject> object, Vector3 offset, float seconds) {
    return Start(object, seconds, [object, offset, done = 0.0f](float way) mutable {
        // Adds only the progress since the last step: going from 0.25 to 0.75 adds half the
        // offset. When a repeating tween starts over, the difference is negative and moves the
        // object back, so rounds do not add up.
        object->SetPosition(object->Position() + offset * (way - std::exchange(done, way)));
    });
}

Tween Tween::JumpLocal(Ref<SceneObject> object, Vector3 end, float height, int count, float seconds) {
    const auto show = [=](SceneObject& moved, Vector3 first, float way) {
        // The fraction of the current jump. With 2 jumps and a progress of 0.25, it is 0.5, the
        // top of the first jump.
        const float arc = Maths::Repeat(way * static_cast<float>(count), 1);
        // The parabola is 0 at both ends of a jump and reaches `height` in the middle. The
        // straight movement to `end` spreads over all jumps.
        moved.SetLocalPosition(Mix(first, end, way) + Vector3::Up() * (4 * height * arc * (1 - arc)));
    };
    return StartFrom(object, &SceneObject::LocalPosition, seconds, show).SetEase(Linear);
}

Tween Tween::Shake(Ref<SceneObject> object, float seconds, Shaking shaking) {
    // The offsets are drawn when the tween is created, so each round of a repeating shake is the
    // same.
    const auto show = [swings = SwingsOf(shaking, seconds)](SceneObject& shaken, Vector3 rest, float way) {
        const float swing = Maths::Clamp01(way) * static_cast<float>(swings.size() - 1);
        // At a progress of 1 with 6 offsets, `swing` is 5, but `passed` stays at 4 so that `passed
        // + 1` is a valid index. The blend then gives the last offset, zero, and the object is
        // back at rest.
        const size_t passed = std::min<size_t>(Maths::FloorToInt(swing), swings.size() - 2);
        shaken.SetLocalPosition(rest + Lerp(swings[passed], swings[passed + 1], swing - static_cast<float>(passed)));
    };
    return StartFrom(object, &SceneObject::LocalPosition, seconds, show).SetEase(Linear);
}

Tween Tween::MoveThrough(Ref<SceneObject> object, std::vector<Vector3> points, float seconds) {
    const auto show = [points = std::move(points), lengths = std::vector<float>()](SceneObject& moved, Vector3 first,
                                                                                   float way) mutable {
        // Empty lengths mark the first step. The object's position then becomes the first point of
        // the path; without any other points, the object stays there.
        if (lengths.empty()) {
            points.insert(points.begin(), first);
            lengths = LengthsUpTo(points);
        }
        // The progress is scaled by the total length, so a long segment takes a larger share of
        // the time than a short one.
        moved.SetPosition(PointAlong(points, lengths, way * lengths.back()));
    };
    return StartFrom(object, &SceneObject::Position, seconds, show);
}
