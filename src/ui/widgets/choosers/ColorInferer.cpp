#include "ui/widgets/choosers/ColorInferer.h"

#include "ui/input/EventTriggerListener.h"

namespace Qelt {

REGISTER_TYPE(ColorInferer);

void ColorInferer::Describe(Fields& fields) {
    fields.Field("target", &ColorInferer::target);
    fields.Field("onSelectColor", &ColorInferer::onSelectColor);
    fields.Field("deSelectColor", &ColorInferer::deSelectColor);
}

void ColorInferer::FirstFrame() {
    Ref<PointerListener> listener = Owner().GetComponent<PointerListener>();
    if (!listener) listener = EventTriggerListener::Get(&Owner());
    listener->onSelect().Add(Bind(this, &ColorInferer::OnSelect));
    listener->onDeselect().Add(Bind(this, &ColorInferer::OnDeselect));
}

}  // namespace Qelt
