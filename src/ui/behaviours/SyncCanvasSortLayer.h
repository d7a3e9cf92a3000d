#pragma once

#include "engine/scene/Component.h"

/// In its first frame, places an effect `mOfferOrder` sorting orders above its panel.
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
