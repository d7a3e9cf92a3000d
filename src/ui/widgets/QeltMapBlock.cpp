/*
 * Registers the component and describes its two flags, which are true unless a template says
 * otherwise.
 */
#include "ui/widgets/QeltMapBlock.h"

namespace Framework::Script::UI {

REGISTER_TYPE(QeltMapBlock);

void QeltMapBlock::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("BlockMapClick", &QeltMapBlock::BlockMapClick);
    fields.Field("BlockMapDrag", &QeltMapBlock::BlockMapDrag);
}

}  // namespace Framework::Script::UI
