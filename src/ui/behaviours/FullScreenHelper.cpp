/*
 * Copies the size once, so later changes of the canvas are not followed.
 */
#include "ui/behaviours/FullScreenHelper.h"

REGISTER_TYPE(FullScreenHelper);

void FullScreenHelper::FirstFrame() {
    if (rootCanvasTrans) GetRect().SetSizeDifference(rootCanvasTrans->Size());
}
