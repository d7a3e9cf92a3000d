/*
 * Registers the component and exposes its switch, which `AcceptsHit` returns negated.
 */
#include "ui/input/TouchIgnore.h"

REGISTER_TYPE(TouchIgnore);

void TouchIgnore::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("isEnable", &TouchIgnore::isEnable);
}
