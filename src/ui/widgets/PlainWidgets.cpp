/*
 * Registers seven subclasses that add nothing to their engine controls except a type name.
 */
#include "ui/widgets/PlainWidgets.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltButton);
REGISTER_TYPE(QeltDropdown);
REGISTER_TYPE(QeltMask);
REGISTER_TYPE(QeltRawImage);
REGISTER_TYPE(QeltRectMask2D);
REGISTER_TYPE(QeltScrollBar);
REGISTER_TYPE(QeltToggle);

}  // namespace Qelt::UI
