#pragma once

#include "engine/scene/Component.h"

/// In the first frame, sets the sorting order of an effect to `order` + `mOfferOrder`, so that the effect is drawn
/// above its panel.
class SyncCanvasSortLayer final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the object gets its own canvas with this sorting order. If false, `order` is first set to the sorting
    /// order of the nearest canvas, and then the object's renderers get this sorting order.
    bool isUI = false;
    int order = 0;
    int mOfferOrder = 1;

private:
    void FirstFrame() override;
};
