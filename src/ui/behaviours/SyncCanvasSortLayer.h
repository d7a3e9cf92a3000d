#pragma once

#include "engine/scene/Component.h"

/// In the first frame, sets the sorting order of an effect to `order` + `mOfferOrder`, so that the effect is drawn in
/// front of its panel.
class SyncCanvasSortLayer final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, sets the sorting order of the object's own canvas, and adds the canvas if it is missing. If false,
    /// copies `order` from the nearest canvas, and sets the sorting order of the renderers on and below the object.
    bool isUI = false;
    int order = 0;
    int mOfferOrder = 1;

private:
    void FirstFrame() override;
};
