#include "engine/ui/layout/SizeFitter.h"

#include "engine/ui/layout/Layout.h"

REGISTER_TYPE(SizeFitter);

void SizeFitter::Describe(Fields& fields) {
    LayoutComponent::Describe(fields);
    fields.Field("width", &SizeFitter::width);
    fields.Field("height", &SizeFitter::height);
}

void SizeFitter::ArrangeSelf(int axis) {
    const SizeFit fit = axis == 0 ? width : height;
    if (fit == SizeFit::Free) return;
    const LayoutWish wish = Layout::Measure(Owner(), axis);
    GetRect().SetSize(axis, fit == SizeFit::Min ? wish.min : wish.preferred);
}
