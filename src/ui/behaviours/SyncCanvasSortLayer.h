#pragma once

#include "engine/scene/Component.h"

/// In the first frame, sets the sorting order of an effect to `order` + `mOfferOrder`, so that the effect is drawn in
/// front of its panel.
class SyncCanvasSortLayer final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, changes the object's own canvas, which is added if it is missing. If false, changes the renderers on
    /// and below the object, and first sets `order` to the sorting order of the nearest canvas.
    bool isUI = false;
    int order = 0;
    int mOfferOrder = 1;

private:
    void FirstFrame() override;
};
