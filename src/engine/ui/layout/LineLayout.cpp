/*
 * Places child rects one after another along one axis and aligns each of them on the other, with
 * one call per axis. Both measuring and arranging first collect the children that take part,
 * together with their size requests. Measuring joins these requests into one and adds the padding,
 * while arranging divides the rect's current size minus the padding. That size must therefore be
 * settled for an axis before the children are arranged on it.
 */
#include "engine/ui/layout/LineLayout.h"

#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutSize.h"

REGISTER_TYPE(LineLayout);

namespace {

bool TakesPart(SceneObject& child) {
    const LayoutSize* stated = FindEnabled<LayoutSize>(child);
    return child.IsActiveItself() && !(stated && stated->ignored);
}

SizeRequest RequestOf(UiRect& child, int axis, ChildSize sizing) {
    if (sizing == ChildSize::Own) {
        // A child that resizes itself must do so before its size is measured.
        ForEachEnabled<SelfArranger>(child.Owner(), [&](SelfArranger& arranger) { arranger.ArrangeSelf(axis); });
        const float size = child.Size()[axis];
        // Equal minimum and preferred sizes with no flexible share mean that the child neither
        // shrinks nor grows.
        return {size, size, 0};
    }
    SizeRequest request = Layout::Measure(child.Owner(), axis);
    // A larger share that the child states itself is kept: 3 stays 3, and 0 becomes 1.
    if (sizing == ChildSize::Fill) request.flexible = std::max(request.flexible, 1.0f);
    return request;
}

}  // namespace

void LineLayout::Padding::Describe(Fields& fields) {
    fields.Field("left", &Padding::left);
    fields.Field("right", &Padding::right);
    fields.Field("top", &Padding::top);
    fields.Field("bottom", &Padding::bottom);
}

void LineLayout::Describe(Fields& fields) {
    LayoutComponent::Describe(fields);
    fields.Field("direction", &LineLayout::direction);
    fields.Field("spacing", &LineLayout::spacing);
    fields.Field("padding", &LineLayout::padding);
    fields.Field("alignment", &LineLayout::alignment);
    fields.Field("childWidth", &LineLayout::childWidth);
    fields.Field("childHeight", &LineLayout::childHeight);
}

SizeRequest LineLayout::Measure(int axis) {
    const SizeRequest total = Total(Members(axis), axis);
    return {total.min + PaddingOf(axis), total.preferred + PaddingOf(axis), total.flexible};
}

void LineLayout::ArrangeChildren(int axis) {
    const std::vector<Member> members = Members(axis);
    const float room = GetRect().Size()[axis] - PaddingOf(axis);
    if (RunsAlong(axis)) {
        LineUp(members, axis, room);
    } else {
        AlignAcross(members, axis, room);
    }
}

std::vector<LineLayout::Member> LineLayout::Members(int axis) {
    std::vector<Member> members;
    for (int index = 0; index < Owner().ChildCount(); ++index) {
        const Ref<UiRect> rect = Owner().Child(index).GetComponent<UiRect>();
        if (rect && TakesPart(rect->Owner()))
            members.push_back({rect, RequestOf(*rect, axis, axis == 0 ? childWidth : childHeight)});
    }
    return members;
}

SizeRequest LineLayout::Total(const std::vector<Member>& members, int axis) const {
    // Children of widths 30 and 50 request 80 in a row, but 50 in a column, where the widest one
    // decides.
    const auto join = [&](float total, float value) {
        return RunsAlong(axis) ? total + value : std::max(total, value);
    };
    // Without the check for no members, the unsigned `size() - 1` would wrap around to a huge
    // number.
    const float gaps = RunsAlong(axis) && !members.empty() ? spacing * static_cast<float>(members.size() - 1) : 0;
    SizeRequest total{gaps, gaps, 0};
    for (const auto& [rect, request] : members) {
        total = {join(total.min, request.min), join(total.preferred, request.preferred),
                 join(total.flexible, request.flexible)};
    }
    return total;
}

float LineLayout::PaddingOf(int axis) const {
    return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
}

float LineLayout::InsetFor(float spareRoom, int axis) const {
    // `alignment.y` counts from the bottom but the inset from the top, so 1 leaves only the top
    // padding.
    return axis == 0 ? padding.left + spareRoom * alignment.x : padding.top + spareRoom * (1 - alignment.y);
}

void LineLayout::LineUp(const std::vector<Member>& members, int axis, float room) const {
    const SizeRequest total = Total(members, axis);
    // With a total minimum of 40, a preferred total of 120 and room for 80, each child gets half
    // of the way from its minimum to its preferred size.
    const float granted = Maths::InverseLerp(total.min, total.preferred, room);
    const float spare = std::max(room - total.preferred, 0.0f);
    // With 40 to spare and flexible values of 1 and 3, the children grow by 10 and 30.
    const float perShare = total.flexible > 0 ? spare / total.flexible : 0;
    // Flexible children use up the spare room, so alignment shifts the line only if there are
    // none.
    float inset = InsetFor(total.flexible > 0 ? 0 : spare, axis);
    for (const auto& [rect, request] : members) {
        const float size = Maths::Lerp(request.min, request.preferred, granted) + request.flexible * perShare;
        rect->PlaceFromStart(axis, inset, size);
        inset += size + spacing;
    }
}

void LineLayout::AlignAcross(const std::vector<Member>& members, int axis, float room) const {
    for (const auto& [rect, request] : members) {
        // A flexible child fills the room, and others stop at their preferred size. A minimum
        // above the room wins, and the negative spare room then lets the child overflow.
        const float size = Maths::Clamp(room, request.min, request.flexible > 0 ? Maths::kInfinity : request.preferred);
        rect->PlaceFromStart(axis, InsetFor(room - size, axis), size);
    }
}
