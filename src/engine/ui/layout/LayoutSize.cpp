/*
 * Registers the requested sizes, the priority and the `ignored` flag as fields; `Measure` reads
 * the sizes afresh in each call.
 */
#include "engine/ui/layout/LayoutSize.h"

REGISTER_TYPE(LayoutSize);

void LayoutSize::Describe(Fields& fields) {
    LayoutComponent::Describe(fields);
    fields.Field("min", &LayoutSize::min);
    fields.Field("preferred", &LayoutSize::preferred);
    fields.Field("flexible", &LayoutSize::flexible);
    fields.Field("priority", &LayoutSize::priority);
    fields.Field("ignored", &LayoutSize::ignored);
}
