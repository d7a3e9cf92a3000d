// The pool of a `ScrollViewPro`, its measures and its direct jumps.

#include "ui/widgets/lists/ScrollViewPro.h"

#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/lists/ScrollViewProItem.h"

REGISTER_TYPE(ScrollViewPro);

namespace {

constexpr float kSecondsBackIntoBounds = 0.5f;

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
    fields.Field("_radius", &ScrollViewPro::_radius);
    fields.Field("tweenToIndexTime", &ScrollViewPro::tweenToIndexTime);
    fields.Field("_fadeColor", &ScrollViewPro::_fadeColor);
    fields.Field("_showNum", &ScrollViewPro::_showNum);
    fields.Field("useShowNum", &ScrollViewPro::useShowNum);
    fields.Field("_maxNum", &ScrollViewPro::_maxNum);
    fields.Field("canMove", &ScrollViewPro::canMove);
    fields.Field("enableDrag", &ScrollViewPro::enableDrag);
    fields.Field("brakeTime", &ScrollViewPro::brakeTime);
    fields.Field("dragBackTime", &ScrollViewPro::dragBackTime);
    fields.Field("_farScale", &ScrollViewPro::_farScale);
    fields.Field("_nearScale", &ScrollViewPro::_nearScale);
    fields.Field("minScaleLimit", &ScrollViewPro::minScaleLimit);
    fields.Field("_dragStopValue", &ScrollViewPro::_dragStopValue);
    fields.Field("_dragMult", &ScrollViewPro::_dragMult);
    fields.Field("_slideMult", &ScrollViewPro::_slideMult);
    fields.Field("_nearStopProgress", &ScrollViewPro::_nearStopProgress);
    fields.Field("mdistanceFollowScale", &ScrollViewPro::mdistanceFollowScale);
    fields.Field("_offsetAngle", &ScrollViewPro::_offsetAngle);
    fields.Field("isDynamicList", &ScrollViewPro::isDynamicList);
}

// An unchanged count returns at once and refills nothing; changed contents need `refresh_list`.
void ScrollViewPro::SetMaxNum(int count) {
    count = std::max(count, 0);
    if (count == _maxNum) return;
    EnsurePool();
    _maxNum = count;
    CalculateBounds();
    // A window that has changed its size needs another number of instances.
    if (_showNum != std::ssize(itemList)) InitListData();
    canMove = _maxNum >= 2 && !FitsWindow();

    if (FitsWindow()) {
        tween_.running = false;
        _angle = 0;
    }
    // If the list stands at -300 and the new end is -120, it eases to -120, and the steps of that
    // move do the layout.
    const float withinBounds = Maths::Clamp(_angle, angleMin, angleMax);
    if (withinBounds != _angle) return StartControlledMove({withinBounds, kSecondsBackIntoBounds});
    set_angle(_angle);
}

void ScrollViewPro::SetShowNum(int count) {
    // A `NormalList` without `useShowNum` replaces this number by its own while the pool is
    // rebuilt.
    if (std::exchange(_showNum, count) != count) InitListData();
}

Ref<SceneObject> ScrollViewPro::GetSVItemGameObject(int index) const {
    return index >= 0 && index < std::ssize(itemList) ? itemList[index].object : nullptr;
}

void ScrollViewPro::refresh_list() {
    EnsurePool();
    // A forgotten index keeps the layout pass from taking an instance as already filled.
    for (Instance& instance : itemList) instance.index.reset();
    set_angle(_angle);
}

void ScrollViewPro::set_index(int index) {
    EnsurePool();
    // A move still running would overwrite the new angle in the next frame.
    tween_.running = false;
    // With an `angleSpace` of 72 and an end at -432, item 9 would need -576. The clamp stops at
    // -432, which has item 7 in front.
    _angle = Maths::Clamp(AngleOf(index), angleMin, angleMax);
    set_angle(_angle);
}

void ScrollViewPro::set_showIndex(int index) {
    curShowIndex = index;
    EnsurePool();
    const int item = std::min(index, _maxNum);
    const int inWindow = _showNum - 1;
    // Items that fit in the first window leave the list at its start. Otherwise the item becomes
    // the last but one in view: with 5 instances, 4 of them filling the window, and 10 items,
    // index 6 puts item 4 in front and shows 4 to 7. The last item asks for itself in front, and
    // `set_index` cuts that to the end.
    if (item < inWindow)
        set_index(1);
    else
        set_index(item == inWindow || index < _maxNum ? item - inWindow + 2 : item);
    refresh_list();
}

void ScrollViewPro::ShowNext() { set_showIndex(curShowIndex + 1); }
void ScrollViewPro::ShowPrev() { set_showIndex(curShowIndex - 1); }

void ScrollViewPro::ListenToDragsOn(SceneObject& object) {
    const auto listener = Qelt::EventTriggerListener::Get(object);
    // The window or `dragItem` comes here again whenever the pool is rebuilt. A second entry would
    // handle the same drag twice.
    const auto addOnce = [](Qelt::UIEvent& event, const Qelt::UIEvent::Listener& handler) {
        if (!event.Contains(handler)) event.Add(handler);
    };
    addOnce(listener->onBeginDrag(), Bind(this, &ScrollViewPro::onDragStart));
    addOnce(listener->onDrag(), Bind(this, &ScrollViewPro::onDrag));
    addOnce(listener->onEndDrag(), Bind(this, &ScrollViewPro::onDragEnd));
}

void ScrollViewPro::FirstFrame() {
    EnsurePool();
    set_angle(_angle);
}

void ScrollViewPro::EachFrame() {
    if (tween_.running) tweenUpdate();
}

void ScrollViewPro::EnsurePool() {
    // The flag is needed because a pool may rightly have no instances, so an empty `itemList` does
    // not tell whether it was built.
    if (!hasPool_) InitListData();
}

void ScrollViewPro::InitListData() {
    ListenToDragsOn(dragItem ? *dragItem : *parent);
    // The old instances are hidden and detached before new ones are made, so the window holds one
    // pool at a time.
    for (const Instance& old : std::exchange(itemList, {})) {
        old.object->SetActive(false);
        old.object->SetParent(nullptr);
    }
    hasPool_ = true;
    baseItem->SetActive(false);
    // Must precede the loop, since it can change `_showNum`, the number of copies.
    CalculateBounds();

    for (int position = 0; position < _showNum; ++position) {
        const Ref<SceneObject> copy = Templates::Copy(*baseItem, baseItem->Position(), baseItem->Rotation(), parent);
        const Ref<ScrollViewProItem> item = copy->GetComponent<ScrollViewProItem>();
        // Collects the copy's own graphics, without which its colour could not be set.
        if (item) item->init();
        ListenToDragsOn(*copy);
        copy->SetActive(true);
        itemList.push_back({copy, item});
    }
}

void ScrollViewPro::CalculateBounds() {
    if (type == DragCycleGroupType::NormalList) return calcNormalListParams();
    _showNum = std::max(_showNum, 0);
    angleSpace = _showNum > 0 ? 360 / static_cast<float>(_showNum) : 0;
    // With 6 instances and 10 items the list ends at -60 * 9 = -540. Without items `AngleOf` gives
    // +60, which the minimum cuts to 0.
    angleMin = std::min(AngleOf(_maxNum), angleMax);
}

void ScrollViewPro::calcNormalListParams() {
    const int axis = IsHorizontal() ? 0 : 1;
    itemShowWidth = baseItem->GetComponent<UiRect>()->Size()[axis];
    showWindowWidth = parent->GetComponent<UiRect>()->Size()[axis];
    const float itemsInWindow = itemShowWidth >= 1 ? std::max(showWindowWidth, 0.0f) / itemShowWidth : 0;
    // One instance more than the window holds, rounded up, because items can be cut off at both
    // edges. A window of 450 with items of 100 holds 4.5 and takes 6.
    if (!useShowNum) _showNum = Maths::CeilToInt(itemsInWindow + 1);
    // Items shorter than 1 would make the divisions useless, so the list then has no instances and
    // no way to scroll.
    if (_showNum <= 0 || itemShowWidth < 1) {
        _showNum = 0;
        angleSpace = angleWindow = angleMin = 0;
        return;
    }
    angleSpace = 360 / static_cast<float>(_showNum);
    angleWindow = itemsInWindow * angleSpace;
    // So that one `angleSpace` moves an item by its own length, and the first item begins where the window does.
    _radius = 2 * itemShowWidth / (angleSpace * Maths::kDegreesToRadians);
    _offsetAngle = (angleSpace - angleWindow) / 2;
    // The list ends when its last item touches the window's far edge. In the example of 450 and
    // 100, `angleSpace` is 60 and `angleWindow` 270, so 10 items end at 270 - 600 = -330, which is
    // 5.5 items along.
    angleMin = std::min(angleWindow - angleSpace * static_cast<float>(_maxNum), angleMax);
}

bool ScrollViewPro::IsHorizontal() const {
    return listDirection == Direction::horizontalRight || listDirection == Direction::horizontalLeft;
}

bool ScrollViewPro::FitsWindow() const {
    // The comparison is strict: items that fill the window exactly do not count as fitting.
    return type == DragCycleGroupType::NormalList && itemShowWidth * static_cast<float>(_maxNum) < showWindowWidth;
}

float ScrollViewPro::AngleOf(int index) const {
    // With an `angleSpace` of 60, item 4 is in front at -180. An index past the last item is cut
    // to it, but one below 1 gives a positive angle, so callers clamp.
    return -angleSpace * (static_cast<float>(std::min(index, _maxNum)) - 1);
}

int ScrollViewPro::Wrapped(int64_t index) const {
    // The remainder of a negative number is negative in C++, hence the added `_maxNum`. With 10
    // items, 11 becomes 1, 0 becomes 10 and -3 becomes 7.
    return _maxNum > 0 ? static_cast<int>(((index - 1) % _maxNum + _maxNum) % _maxNum) + 1 : 0;
}
