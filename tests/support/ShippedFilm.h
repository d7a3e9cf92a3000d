#pragma once

#include "engine/content/Content.h"
#include "engine/content/TextAsset.h"
#include "tests/support/ShippedBundles.h"

/// Returns the film of the scene "Widgets": 180 frames of 640 by 360 pixels in six seconds, with music.
inline Bytes ShippedFilm() {
    OpenShippedBundles();
    return Content::Load<TextAsset>("Assets/Tools/Widgets/march.ogv.bytes")->Data();
}
