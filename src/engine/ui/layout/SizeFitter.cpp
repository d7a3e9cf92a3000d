/*
 * Sets a rect's size from the measured request of its own object, separately for each axis.
 */
#include "engine/ui/layout/SizeFitter.h"

#include "engine/ui/layout/Layout.h"

REGISTER_TYPE(SizeFitter);

void SizeFitter::Describe(Fields& fields) {
    LayoutComponent::Describe(fields);
    fields.Field("width", &SizeFitter::width);
    fields.Field("height", &SizeFitter::height);
    fields.Field("limit", &SizeFitter::limit);
}

void SizeFitter::ArrangeSelf(int axis) {
    const SizeFit fit = axis == 0 ? width : height;
    if (fit == SizeFit::Free) return;
    const SizeRequest request = Layout::Measure(Owner(), axis);
    const float size = fit == SizeFit::Min ? request.min : request.preferred;
    // With a limit of 200, a request of 260 becomes 200. A limit of 0 still counts.
    GetRect().SetSize(axis, limit[axis] < 0 ? size : std::min(size, limit[axis]));
}
