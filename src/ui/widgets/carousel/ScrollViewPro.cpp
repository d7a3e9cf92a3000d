// Creates the objects that show the items of a `ScrollViewPro`, and calculates their positions.

#include "ui/widgets/carousel/ScrollViewPro.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/scene/Templates.h"

REGISTER_TYPE(ScrollViewPro);

namespace {

constexpr int kMostInstances = 1000;
constexpr Vector3 kHiddenPosition{-99999, 0, 0};
constexpr float kPulledOutDegrees = 50;
constexpr float kBackInDegrees = 5;

float WithinOneTurn(float degrees) { return Maths::Repeat(degrees, 360); }

}  // namespace

void ScrollViewPro::Describe(Fields& fields) {
    fields.Field("listDirection", &ScrollViewPro::listDirection);
    fields.Field("type", &ScrollViewPro::type);
    fields.Field("alignType", &ScrollViewPro::alignType);
    fields.Field("itemHeight", &ScrollViewPro::itemHeight);
    fields.Field("parent", &ScrollViewPro::parent);
    fields.Field("baseItem", &ScrollViewPro::baseItem);
    fields.Field("dragItem", &ScrollViewPro::dragItem);
    fields.Field("connectBeginEnd", &ScrollViewPro::connectBeginEnd);
    fields.Field("radius", &ScrollViewPro::radius_);
    fields.Field("tweenToIndexTime", &ScrollViewPro::tweenToIndexTime);
    fields.Field("fadeColor", &ScrollViewPro::fadeColor_);
    fields.Field("showNum", &ScrollViewPro::showNum_);
    fields.Field("useShowNum", &ScrollViewPro::useShowNum);
    fields.Field("maxNum", &ScrollViewPro::maxNum_);
    fields.Field("canMove", &ScrollViewPro::canMove);
    fields.Field("enableDrag", &ScrollViewPro::enableDrag);
    fields.Field("brakeTime", &ScrollViewPro::brakeTime);
    fields.Field("dragBackTime", &ScrollViewPro::dragBackTime);
    fields.Field("farScale", &ScrollViewPro::farScale_);
    fields.Field("nearScale", &ScrollViewPro::nearScale_);
    fields.Field("minScaleLimit", &ScrollViewPro::minScaleLimit);
    fields.Field("dragStopValue", &ScrollViewPro::dragStopValue_);
    fields.Field("dragMult", &ScrollViewPro::dragMult_);
    fields.Field("slideMult", &ScrollViewPro::slideMult_);
    fields.Field("nearStopProgress", &ScrollViewPro::nearStopProgress_);
    fields.Field("distanceFollowScale", &ScrollViewPro::distanceFollowScale_);
    fields.Field("offsetAngle", &ScrollViewPro::offsetAngle_);
    fields.Field("isDynamicList", &ScrollViewPro::isDynamicList);
}

// The pool may exist already, because `SetMaxNum` or `set_index` can be called earlier. The layout
// then keeps the angle that they left.
void ScrollViewPro::FirstFrame() {
    EnsurePool();
    set_angle(angle_);
}

void ScrollViewPro::EnsurePool() {
    if (!hasPool_) InitListData();
}

// Builds the pool anew from the template. The old pool must be emptied before
// `calcNormalListParams`, which chooses the number of instances only while there are none.
// `angleMin_` depends on `angleSpace_` and must be calculated after it.
void ScrollViewPro::InitListData() {
    hasPool_ = true;
    ScrollByDragsOf(dragItem ? *dragItem : *parent);
    for (const Instance& old : std::exchange(pool_, {})) {
        if (!old.object) continue;
        old.object->SetActive(false);
        old.object->SetParent(nullptr);
    }

    showNum_ = std::clamp(showNum_, 0, kMostInstances);
    angleSpace_ = 360.0f / static_cast<float>(std::max(showNum_, 1));
    angleMin_ = AngleOfLast();
    if (type == DragCycleGroupType::NormalList) calcNormalListParams();

    baseItem->SetActive(false);
    for (int place = 0; place < showNum_; ++place) {
        const Ref<SceneObject> object = Templates::Copy(*baseItem, baseItem->Position(), baseItem->Rotation(), parent);
        const Ref<ScrollViewProItem> item = object->GetComponent<ScrollViewProItem>();
        // Must precede the first layout, because `set_color` only reaches the graphics that `init`
        // has found.
        if (item) item->init();
        ScrollByDragsOf(*object);
        object->SetActive(true);
        pool_.push_back({object, item});
    }
}

// Calculates the layout of a `NormalList`. The items are in a straight row, but the scroll position is an angle, as in
// the other layouts. Scrolling by `angleSpace_` degrees moves the row by one item. At angle 0, the first item is at the
// beginning of the window.
void ScrollViewPro::calcNormalListParams() {
    const int axis = IsHorizontal() ? 0 : 1;
    itemLength_ = std::max(baseItem->GetComponent<UiRect>()->Size()[axis], 1.0f);
    windowLength_ = std::max(parent->GetComponent<UiRect>()->Size()[axis], 0.0f);
    const float itemsInWindow = windowLength_ / itemLength_;
    // One more than the window needs at rest, because a scrolled row can show parts of items at
    // both ends: a window of 450 with items of 100 needs ceil(4.5) + 1 = 6. Once the pool exists,
    // the count must continue to match it.
    if (!useShowNum && pool_.empty()) showNum_ = std::min(Maths::CeilToInt(itemsInWindow), kMostInstances - 1) + 1;

    angleSpace_ = 360.0f / static_cast<float>(std::max(showNum_, 1));
    angleWindow_ = itemsInWindow * angleSpace_;
    // The factor 2 cancels the halving in `LayOutOnLine`. With 6 instances of length 100,
    // `angleSpace_` is 60 and the radius about 191, so 60 degrees move the row by 191 * 1.047 / 2
    // = 100 units.
    radius_ = 2 * itemLength_ / (angleSpace_ * Maths::kDegreesToRadians);
    offsetAngle_ = (angleSpace_ - angleWindow_) / 2;
    // The last item stops at the trailing edge: with a window of 270 degrees, 10 items of 60
    // degrees give 270 - 600 = -330. The limit 0 applies if all items fit.
    angleMin_ = std::min(angleWindow_ - angleSpace_ * static_cast<float>(maxNum_), 0.0f);
}

bool ScrollViewPro::FitsWindow() const {
    return type == DragCycleGroupType::NormalList && itemLength_ * static_cast<float>(maxNum_) < windowLength_;
}

// With 30 degrees per item, item 1 is at 0 and item 4 at -90. Indices beyond the last item count
// as the last, but indices below 1 are not limited here.
float ScrollViewPro::AngleOf(int index) const {
    return -angleSpace_ * (static_cast<float>(std::min(index, std::max(maxNum_, 1))) - 1);
}

void ScrollViewPro::SetShowNum(int count) {
    if (!SetIfNew(showNum_, count)) return;
    // Must be read before `InitListData` replaces it. Angles are multiples of the spacing, so they
    // are converted to keep the same item at the front: -90 at 30 degrees per item becomes -135 at
    // 45.
    const float formerSpace = angleSpace_;
    InitListData();
    const auto rescale = [&](float& angle) { angle = angle / formerSpace * angleSpace_; };
    rescale(angle_);
    if (motion_) {
        rescale(motion_->from);
        rescale(motion_->to);
    }
    set_angle(angle_);
    EndInterruptedDrag();
}

void ScrollViewPro::SetMaxNum(int count) {
    if (count == maxNum_) return;
    EnsurePool();
    maxNum_ = count;
    if (type == DragCycleGroupType::NormalList) {
        calcNormalListParams();
    } else {
        angleMin_ = AngleOfLast();
    }
    canMove = maxNum_ >= 2 && !FitsWindow();
    curIndex = IndexInFrontAt(motion_ && !motion_->isBraking ? motion_->to : angle_);

    constexpr float kCorrectionSeconds = 0.5f;
    if (FitsWindow()) return set_index(1);
    // If the target of a jump is now beyond the end of the list, scrolls to the end instead.
    if (motion_ && isCompleteMove_ && !connectBeginEnd && !motion_->isBraking && motion_->to < LowestAngle())
        return tweenAngle({kCorrectionSeconds, LowestAngle(), Method::EASE_OUT, motion_->notifiesStop});
    const float within = Maths::Clamp(angle_, angleMin(), 0);
    // Even without scrolling, a new layout is needed, because items in the window may have been
    // added or removed.
    if (within == angle_) return set_angle(angle_);
    // Otherwise `Advance` would take the position beyond the end for a fling that has to brake.
    isCompleteMove_ = true;
    tweenAngle({kCorrectionSeconds, within, Method::EASE_OUT});
}

void ScrollViewPro::refresh_list() {
    EnsurePool();
    // An empty index makes `LayOutOnLine` treat the item as new, so that it invokes
    // `onInitializeItem` again.
    for (Instance& instance : pool_) instance.index.reset();
    set_angle(angle_);
}

void ScrollViewPro::set_index(int index) {
    EnsurePool();
    motion_.reset();
    // Not every item can reach the front. In a `NormalList` with 60 degrees per item and an
    // `angleMin` of -330, item 9 would be at -480. The list stops at -330, and `curIndex` becomes
    // 6.
    angle_ = Maths::Clamp(AngleOf(index), angleMin(), 0);
    curIndex = IndexInFrontAt(angle_);
    set_angle(angle_);
}

void ScrollViewPro::set_showIndex(int index) {
    curShowIndex = index;
    EnsurePool();
    const int wanted = std::min(index, maxNum_);
    const int inView = showNum_ - 1;
    if (wanted < inView) {
        set_index(1);
    } else {
        // With 6 instances, `inView` is 5, and item 7 of 10 brings item 4 to the front, so that
        // item 7 is the fourth in the window. The last item is usually passed on unchanged, and
        // `set_index` stops at the end of the list.
        set_index(wanted == inView || index < maxNum_ ? wanted - inView + 2 : wanted);
    }
    refresh_list();
}

Ref<SceneObject> ScrollViewPro::GetSVItemGameObject(int index) const {
    return index >= 0 && index < std::ssize(pool_) ? pool_[index].object : nullptr;
}

// Lays out the pool for an angle without changing `angle_`. `realAngle_` is set first, because
// `NotifyEdges` and the layout read it.
void ScrollViewPro::set_angle(float angle) {
    realAngle_ = angle;
    if (type != DragCycleGroupType::Cycle) NotifyEdges();
    // Reads the number of instances and the angle again in each step, because a callback may change them.
    for (int place = 0; place < std::ssize(pool_); ++place) {
        const float own = realAngle_ + static_cast<float>(place) * angleSpace_;
        if (type == DragCycleGroupType::Cycle)
            LayOutOnCircle(place, own);
        else
            LayOutOnLine(place, own);
    }
}

void ScrollViewPro::NotifyEdges() {
    const bool needsPull = type == DragCycleGroupType::NormalList && !isDynamicList;
    const bool outAtEnd = realAngle_ <= LowestAngle() - (needsPull ? kPulledOutDegrees : 0);
    if (SetIfNew(isOutAtEnd_, outAtEnd)) onOutEnd.Invoke(outAtEnd);
    // Two thresholds prevent rapid changes: at 30 degrees, the list still counts as pulled out if
    // it had reached 50 before, but not if it is on the way there.
    const bool outAtStart = isOutAtStart_ ? realAngle_ > kBackInDegrees : realAngle_ >= kPulledOutDegrees;
    if (SetIfNew(isOutAtStart_, outAtStart)) onOutStart.Invoke(outAtStart);
}

void ScrollViewPro::LayOutOnLine(int place, float angle) {
    Instance& instance = pool_[place];
    // Keeps the object for the callbacks below, which may replace the pool and invalidate
    // `instance`.
    const Ref<SceneObject> object = instance.object;
    const std::optional<int> index = IndexAt(place, angle);
    const bool isNew = SetIfNew(instance.index, index);
    if (!index) {
        object->SetLocalScale(Vector3::Zero());
        object->SetLocalPosition(kHiddenPosition);
        return;
    }

    const float fromMiddle = WithinOneTurn(angle + offsetAngle_ + 180) - 180;
    const float halfArc = radius_ * fromMiddle * Maths::kDegreesToRadians / 2;
    if (type == DragCycleGroupType::NormalList) {
        Place(instance, halfArc, 1, 1);
    } else {
        const float turned = WithinOneTurn(angle);
        const float farSide = 180 - offsetAngle_;
        // The nearness is 1 at the front and 0 at the far side. With an offset of 30, the far side
        // is at 150 degrees, and 75 and 255 degrees both give 0.5.
        const float nearness = turned < farSide ? (farSide - turned) / farSide : (turned - farSide) / (360 - farSide);
        const float followed = (radius_ - std::pow(nearness, 1.5f) * radius_) * (halfArc > 0 ? 1.0f : -1.0f);
        const float scale = std::max(Maths::Mix(farScale_, nearScale_, nearness), minScaleLimit);
        // Stops the fading where `minScaleLimit` stops the shrinking: with scales from 0.5 to 1, a
        // limit of 0.75 keeps the light at 0.5 or more.
        const float light = std::max(nearness, Maths::InverseLerp(farScale_, nearScale_, minScaleLimit));
        if (instance.item) instance.item->set_color(fadeColor_ + Color::White() * light);
        Place(instance, distanceFollowScale_ ? followed : 2 * halfArc / Maths::kPi, scale, scale);
        if (scale == 1 && !connectBeginEnd && *index <= maxNum_) onCenterItemChange.Invoke(object, *index);
    }
    if (isNew) onInitializeItem.Invoke(object, *index);
}

// Shows a circle from its side: at 90 degrees, an instance is `radius_` away from the middle with
// a nearness of 0.5. At 180 degrees, it is in the middle again, with a nearness of 0.
void ScrollViewPro::LayOutOnCircle(int place, float angle) {
    const Instance instance = pool_[place];
    const float radians = WithinOneTurn(angle) * Maths::kDegreesToRadians;
    const float nearness = (std::cos(radians) + 1) / 2;
    const float scale = Maths::Mix(farScale_, nearScale_, nearness);
    if (instance.item) instance.item->set_color(fadeColor_ + (Color::White() - fadeColor_) * nearness);
    Place(instance, radius_ * std::sin(radians), std::max(scale, minScaleLimit), scale);
    instance.object->SetActive(true);
    onInitializeItem.Invoke(instance.object, 0);
}

void ScrollViewPro::Place(const Instance& instance, float along, float scale, float scaleForAlignment) {
    // The height lost on each side, as a negative number: scale 0.75 and height 100 give -12.5.
    // With `Top`, the item moves up by 12.5, so its upper edge stays at 37.5 + 12.5 = 50.
    const float down = along == 0 ? 0 : (scaleForAlignment - 1) * static_cast<float>(itemHeight / 2);
    float across = 0;
    switch (alignType) {
        case Align::Top: across = -down; break;
        case Align::Center: break;
        case Align::Bottom: across = down; break;
        case Align::TopBottom: across = Maths::Sign(along) * down; break;
        case Align::BottomTop: across = -Maths::Sign(along) * down; break;
    }
    // Must follow the alignment, which depends on the order of the items and not on the mirrored
    // position.
    if (listDirection == Direction::horizontalLeft || listDirection == Direction::verticallyDown) along = -along;
    instance.object->SetLocalScale(Vector3::One() * scale);
    instance.object->SetLocalPosition(IsHorizontal() ? Vector3{along, across} : Vector3{across, along});
}

std::optional<int> ScrollViewPro::IndexAt(int place, float angle) const {
    // Each full turn moves an instance on by `showNum_` items. With 12 instances, no offset and
    // the list at -210, place 0 is in turn -1 and shows item 0 + 12 + 1 = 13, while item 8 is at
    // the front.
    const int64_t turns = Maths::FloorToInt((angle + offsetAngle_ + 180) / 360);
    const int64_t index = place - showNum_ * turns + 1;
    if (connectBeginEnd) return maxNum_ > 0 ? std::optional(Wrapped(index)) : std::nullopt;
    if (index < 1 || index > int64_t{maxNum_} + isDynamicList) return std::nullopt;
    return static_cast<int>(index);
}

int ScrollViewPro::Wrapped(int64_t index) const {
    if (!connectBeginEnd || maxNum_ <= 0) return static_cast<int>(index);
    // The second remainder handles negative values: with 10 items, index 0 becomes 10 and index 11
    // becomes 1.
    return static_cast<int>(((index - 1) % maxNum_ + maxNum_) % maxNum_) + 1;
}
