// How a `ScrollViewPro` lays its instances out for an angle, and fills them.

#include "engine/maths/Maths.h"
#include "ui/widgets/lists/ScrollViewPro.h"
#include "ui/widgets/lists/ScrollViewProItem.h"

namespace {

// Parks an instance that has no element to show. A line layout also scales it to zero, but does
// not deactivate it.
constexpr Vector3 kOutOfSight = {-99999, 0, 0};
/// Degrees beyond an end at which a pull is reported, and beyond the start at which it is over.
constexpr float kPulledOut = 50;
constexpr float kBackAtStart = 5;

/// From 0 up to 360.
float WithinOneTurn(double degrees) { return static_cast<float>(degrees - 360 * std::floor(degrees / 360)); }

}  // namespace

void ScrollViewPro::set_angle(float angle) {
    _realAngle = angle;
    const bool isCircle = type == DragCycleGroupType::Cycle;
    if (hasPool_ && !isCircle) ReportEdges();
    // By position and from the member, since a handler may move the list or rebuild the pool.
    for (size_t position = 0; position < itemList.size(); ++position) {
        const double itemAngle = _realAngle + static_cast<double>(static_cast<float>(position) * angleSpace);
        isCircle ? LayOutOnCircle(position, itemAngle) : LayOutInLine(position, itemAngle);
    }
}

// Both flags hold the last reported state, so each event is sent only on a change: true on passing
// the end, false on coming back.
void ScrollViewPro::ReportEdges() {
    const bool hasSlack = type == DragCycleGroupType::NormalList && !isDynamicList;
    // With a LowerBound() of -200, a static NormalList reports at -250, the other line layouts at
    // -200.
    const bool outAtEnd = _realAngle <= LowerBound() - (hasSlack ? kPulledOut : 0);
    if (std::exchange(m_OutEndTriggered, outAtEnd) != outAtEnd) onOutEnd.Invoke(outAtEnd);

    // Two thresholds keep the event from flickering: the pull starts at 50, still holds at 20 and
    // is over at 5.
    const bool outAtStart = m_OutStartTriggered ? _realAngle > kBackAtStart : _realAngle >= kPulledOut;
    if (std::exchange(m_OutStartTriggered, outAtStart) != outAtStart) onOutStart.Invoke(outAtStart);
}

void ScrollViewPro::LayOutInLine(size_t position, double angle) {
    // An instance that passes half a turn jumps to the opposite end and takes an index `_showNum`
    // further on. With `_showNum` 10, position 0 at -190 degrees (offset included) gives turns -1,
    // 170 degrees from the middle and index 11.
    const int64_t turns = Maths::FloorToInt(static_cast<float>(std::floor((angle + _offsetAngle + 180) / 360)));
    const auto fromMiddle = static_cast<float>(angle + _offsetAngle - 360 * static_cast<double>(turns));
    const float halfArc = _radius * fromMiddle * Maths::kDegreesToRadians / 2;
    const int64_t unwrapped = static_cast<int64_t>(position) - _showNum * turns + 1;
    const int64_t index = connectBeginEnd ? Wrapped(unwrapped) : unwrapped;

    Instance& instance = itemList[position];
    // A copy, because the handler of onInitializeItem may rebuild `itemList` while the object is
    // still needed for the second event.
    const Ref<SceneObject> object = instance.object;
    // Indices count from 1. A dynamic list shows one element more: with `_maxNum` 20, index 21 is
    // placed and 22 is hidden.
    if (index < 1 || index - (isDynamicList ? 1 : 0) > _maxNum) {
        // Forgetting the index makes the instance report its element again when it returns, even
        // if it is the same one.
        instance.index.reset();
        object->SetLocalScale(Vector3::Zero());
        return object->SetLocalPosition(kOutOfSight);
    }
    const bool shrinks = type == DragCycleGroupType::List;
    const Pose pose = shrinks ? ShrinkingPose(angle, halfArc) : Pose{.along = halfArc};
    Place(instance, pose);

    const auto shown = static_cast<int>(index);
    // The new index is stored before the call, so a handler that sets the angle again does not get
    // the same element twice.
    if (std::exchange(instance.index, shown) != shown) onInitializeItem.Invoke(object, shown);
    if (shrinks && !connectBeginEnd && index <= _maxNum && pose.scale == 1) onCenterItemChange.Invoke(object, shown);
}

ScrollViewPro::Pose ScrollViewPro::ShrinkingPose(double angle, float halfArc) const {
    const float turned = WithinOneTurn(angle);
    // The angle at which LayOutInLine moves an instance to the opposite end. Nearness is 0 there
    // and 1 at angle 0, so the jump happens at the smallest size. With an offset of 30 this is
    // 150, and both 75 and 255 give 0.5.
    const float farSide = 180 - _offsetAngle;
    const float nearness =
        turned < farSide ? Maths::InverseLerp(farSide, 0, turned) : Maths::InverseLerp(farSide, 360, turned);
    const float scaleRange = _nearScale - _farScale;
    const float scale = std::max(_farScale + nearness * scaleRange, minScaleLimit);
    // Stops the fading where `minScaleLimit` stops the shrinking. With scales from 0.5 to 1 and a
    // limit of 0.6, light stays at 0.2 or more. Equal scales would divide by zero.
    const float light = scaleRange == 0 ? nearness : std::max(nearness, (minScaleLimit - _farScale) / scaleRange);

    // Instances crowd together towards the far side: nearness 0.25 gives 0.875 of the radius,
    // nearness 0 the whole radius.
    const float followingScale = (_radius - std::pow(nearness, 1.5f) * _radius) * (halfArc > 0 ? 1.0f : -1.0f);
    return {.along = mdistanceFollowScale ? followingScale : 2 * halfArc / Maths::kPi,
            .scale = scale,
            .alignedScale = scale,
            .color = Color{_fadeColor.r + light, _fadeColor.g + light, _fadeColor.b + light, _fadeColor.a + light}};
}

void ScrollViewPro::LayOutOnCircle(size_t position, double angle) {
    const float radians = WithinOneTurn(angle) * Maths::kDegreesToRadians;
    // 1 at the front, 0.5 at a quarter turn and 0 at the back, where the sine brings the instance
    // to the middle again.
    const float nearness = (std::cos(radians) + 1) / 2;
    const float scale = Maths::Mix(_farScale, _nearScale, nearness);
    Place(itemList[position], {.along = _radius * std::sin(radians),
                               .scale = std::max(scale, minScaleLimit),
                               .alignedScale = scale,
                               .color = Lerp(_fadeColor, Color::White(), nearness)});
    const Ref<SceneObject> object = itemList[position].object;
    object->SetActive(true);
    // Sent at every layout and with index 0, unlike in a line, where only a changed index is
    // reported.
    onInitializeItem.Invoke(object, 0);
}

void ScrollViewPro::Place(const Instance& instance, const Pose& pose) const {
    const int halfHeight = itemHeight / 2;
    // The gap that shrinking leaves at one edge. With `itemHeight` 100 and scale 0.8 it is 10, and
    // a shift by 10 lines the edge up with a full-size neighbour.
    const float lost = pose.along == 0 ? 0 : static_cast<float>(halfHeight) * (1 - pose.alignedScale);
    float across = 0;
    switch (alignType) {
        case Align::Center: break;
        case Align::Top: across = lost; break;
        case Align::Bottom: across = -lost; break;
        case Align::TopBottom: across = -Maths::Sign(pose.along) * lost; break;
        case Align::BottomTop: across = Maths::Sign(pose.along) * lost; break;
    }
    // Mirrors only the main axis. The alignment above has already used the unmirrored sign.
    const bool backwards = listDirection == Direction::horizontalLeft || listDirection == Direction::verticallyDown;
    const float along = backwards ? -pose.along : pose.along;

    if (pose.color && instance.item) instance.item->set_color(*pose.color);
    instance.object->SetLocalScale(Vector3::One() * pose.scale);
    instance.object->SetLocalPosition(IsHorizontal() ? Vector3{along, across, 0} : Vector3{across, along, 0});
}
