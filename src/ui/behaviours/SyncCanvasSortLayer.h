#pragma once

#include "engine/scene/Component.h"

/// Draws an effect above its panel: in the first frame, sets the sorting order of the effect to `order` +
/// `mOfferOrder`.
class SyncCanvasSortLayer final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the object gets a canvas of its own with the order `order` + `mOfferOrder`. Otherwise its renderers are
    /// placed above the nearest canvas, whose order is stored in `order`.
    bool isUI = false;
    int order = 0;
    int mOfferOrder = 1;

private:
    void FirstFrame() override;
};
