/*
 * Keeps a list of layout roots that need an update and rebuilds them in passes. `MarkDirty` finds
 * the root for a changed object and adds it once, and `RebuildDirty` hands each root that is still
 * active to `RebuildNow`. During a rebuild the root is also listed in `running`, so marks and
 * rebuilds from inside its tree are ignored.
 */
#include "engine/ui/layout/Layout.h"

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/ui/UiComponent.h"

namespace {

/// Limits the passes of one `Layout::RebuildDirty`, because layouts may mark each other dirty without end.
constexpr int kMaxPasses = 8;

struct Layouts {
    std::vector<Ref<SceneObject>> dirty;
    /// The root objects of the current rebuilds. A nested rebuild is added at the end.
    std::vector<Ref<SceneObject>> running;
};
Immortal<Layouts> gLayouts;

/// Combines values for the same property: the highest priority wins, then the largest value.
class CombinedValue {
public:
    void Add(float value, int priority) {
        // A negative value is dropped before its priority counts, so an element without a request
        // does not hide another's. After 50 at priority 0, 30 at priority 1 gives 30, and a
        // further 40 at priority 1 gives 40.
        if (value < 0 || priority < priority_) return;
        value_ = priority > priority_ ? value : std::max(value_, value);
        priority_ = priority;
    }
    float Value() const { return value_; }

private:
    float value_ = 0;
    // The lowest possible start lets the first value in, whatever its priority.
    int priority_ = std::numeric_limits<int>::min();
};

bool IsBeingRebuilt(SceneObject& object) {
    return std::ranges::any_of(gLayouts->running,
                               [&](const Ref<SceneObject>& top) { return top && object.IsWithin(*top); });
}

bool IsArrangedByParent(SceneObject& object) { return object.Parent() && FindEnabled<ChildArranger>(*object.Parent()); }

void Arrange(SceneObject& object, int axis) {
    // The object takes its own size before it places its children, and they are visited last,
    // because they depend on the result.
    ForEachEnabled<SelfArranger>(object, [&](SelfArranger& arranger) { arranger.ArrangeSelf(axis); });
    ForEachEnabled<ChildArranger>(object, [&](ChildArranger& arranger) { arranger.ArrangeChildren(axis); });
    for (int index = 0; index < object.ChildCount(); ++index) {
        if (object.Child(index).IsActiveItself()) Arrange(object.Child(index), axis);
    }
}

}  // namespace

SizeRequest Layout::Measure(SceneObject& object, int axis) {
    CombinedValue min, preferred, flexible;
    ForEachEnabled<LayoutElement>(object, [&](LayoutElement& element) {
        const SizeRequest request = element.Measure(axis);
        min.Add(request.min, element.LayoutPriority());
        preferred.Add(request.preferred, element.LayoutPriority());
        flexible.Add(request.flexible, element.LayoutPriority());
    });
    // The minimum wins over a smaller preferred size: 50 and 30 give 50 for both.
    return {min.Value(), std::max(min.Value(), preferred.Value()), flexible.Value()};
}

void Layout::MarkDirty(SceneObject& object) {
    if (!object.IsAlive()) return;
    // Climbs as long as the parent arranges its children, because a new size here may move
    // siblings and change the sizes above.
    Ref<SceneObject> top(&object);
    while (IsArrangedByParent(*top)) top = top->Parent();
    if (!top->ActiveInHierarchy() || !(FindEnabled<ChildArranger>(*top) || FindEnabled<SelfArranger>(*top))) return;
    std::vector<Ref<SceneObject>>& dirty = gLayouts->dirty;
    if (!IsBeingRebuilt(*top) && std::ranges::count(dirty, top) == 0) dirty.push_back(top);
}

void Layout::MarkParentDirty(SceneObject& object) {
    if (IsArrangedByParent(object)) MarkDirty(*object.Parent());
}

void Layout::RebuildDirty() {
    std::vector<Ref<SceneObject>>& dirty = gLayouts->dirty;
    for (int pass = 0; pass < kMaxPasses && !dirty.empty(); ++pass) {
        // Takes the whole list first, so roots marked during this pass go into a new list for the
        // next one. What is left after the last pass waits for the next call.
        for (const Ref<SceneObject>& top : std::exchange(dirty, {})) {
            if (top && top->ActiveInHierarchy()) RebuildNow(*top);
        }
    }
}

void Layout::RebuildNow(SceneObject& object) {
    if (IsBeingRebuilt(object)) return;
    std::vector<Ref<SceneObject>>& running = gLayouts->running;
    running.emplace_back(&object);
    Guard([&] {
        Arrange(object, 0);
        Arrange(object, 1);
    });
    // Nested rebuilds have already removed their own entries, so the last one belongs to `object`.
    running.pop_back();
}
