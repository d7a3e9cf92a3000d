/*
 * Reuses the copying of `Shadow`, with its distance mirrored on both axes.
 */
#include "engine/ui/graphics/Outline.h"

REGISTER_TYPE(Outline);

void Outline::ModifyMesh(UiMesh& mesh) {
    const auto [x, y] = EffectDistance();
    const Vector2 offsets[] = {{x, y}, {x, -y}, {-x, y}, {-x, -y}};
    AddCopiesBehind(mesh, offsets);
}
