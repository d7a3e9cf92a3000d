#include "engine/ui/layout/Layout.h"

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/ui/UiComponent.h"

namespace {

/// Layouts that keep dirtying each other go on in the next frame.
constexpr int kMaxPassesPerFrame = 8;

struct Layouts {
    std::vector<Ref<SceneObject>> dirty;
    /// The tops of the rebuilds that are running, the innermost last.
    std::vector<Ref<SceneObject>> running;
};
Immortal<Layouts> gLayouts;

/// The strongest opinion on one value so far.
class Opinion {
public:
    void Hear(float value, int priority) {
        if (value < 0 || priority < priority_) return;
        value_ = priority > priority_ ? value : std::max(value_, value);
        priority_ = priority;
    }
    float Value() const { return value_; }

private:
    float value_ = 0;
    int priority_ = std::numeric_limits<int>::min();
};

bool IsBeingRebuilt(SceneObject& object) {
    return std::ranges::any_of(gLayouts->running,
                               [&](const Ref<SceneObject>& top) { return top && object.IsWithin(*top); });
}

bool IsArrangedByParent(SceneObject& object) { return object.Parent() && FindEnabled<ChildArranger>(*object.Parent()); }

void Arrange(SceneObject& object, int axis) {
    ForEachEnabled<SelfArranger>(object, [&](SelfArranger& arranger) { arranger.ArrangeSelf(axis); });
    ForEachEnabled<ChildArranger>(object, [&](ChildArranger& arranger) { arranger.ArrangeChildren(axis); });
    for (int index = 0; index < object.ChildCount(); ++index) {
        if (object.Child(index).IsActiveItself()) Arrange(object.Child(index), axis);
    }
}

}  // namespace

LayoutWish Layout::Measure(SceneObject& object, int axis) {
    Opinion min, preferred, flexible;
    ForEachEnabled<LayoutElement>(object, [&](LayoutElement& element) {
        const LayoutWish wish = element.Measure(axis);
        min.Hear(wish.min, element.LayoutPriority());
        preferred.Hear(wish.preferred, element.LayoutPriority());
        flexible.Hear(wish.flexible, element.LayoutPriority());
    });
    return {min.Value(), std::max(min.Value(), preferred.Value()), flexible.Value()};
}

void Layout::MarkDirty(SceneObject& object) {
    if (!object.IsAlive()) return;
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
    for (int pass = 0; pass < kMaxPassesPerFrame && !dirty.empty(); ++pass) {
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
    running.pop_back();
}
