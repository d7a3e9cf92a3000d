/*
 * Draws the outline as shifted copies of the mesh behind the original.
 */
#include "ui/widgets/QeltOutline.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltOutline);

void QeltOutline::ModifyMesh(UiMesh& mesh) {
    if (!IsRunning()) return;
    const auto [x, y] = EffectDistance();
    // A distance of (2, 1) gives four diagonal copies, such as (2, -1), and four straight ones,
    // such as (-2, 0).
    const Vector2 offsets[] = {{x, y}, {x, -y}, {-x, y}, {-x, -y}, {-x, 0}, {x, 0}, {0, -y}, {0, y}};
    AddCopiesBehind(mesh, offsets);
}

}  // namespace Qelt::UI
