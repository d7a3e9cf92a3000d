/*
 * Hands a size change on to the parent's layout; without a parent rect, nothing is rebuilt.
 */
#include "ui/widgets/QeltContentSizeFitter.h"

#include "engine/ui/layout/Layout.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltContentSizeFitter);

void QeltContentSizeFitter::WhenResized() {
    if (const Ref<UiRect> parent = GetRect().ParentRect()) Layout::RebuildNow(parent->Owner());
}

}  // namespace Qelt::UI
