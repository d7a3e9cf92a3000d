#pragma once

#include "engine/scene/Component.h"

/// In its first frame, lifts an effect inside a panel `mOfferOrder` steps in drawing order.
class SyncCanvasSortLayer final : public Component {
public:
    static void Describe(Fields& fields);

    /// With `isUI` the object gets a canvas that counts from `order`. Without, its renderers count from the nearest
    /// canvas, whose order is then stored here.
    bool isUI = false;
    int order = 0;
    int mOfferOrder = 1;

private:
    void FirstFrame() override;
};
