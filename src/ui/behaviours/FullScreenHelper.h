#pragma once

#include "engine/ui/UiComponent.h"

/// In its first frame, resizes its object to `rootCanvasTrans`, if set. The object must not be stretched by its
/// anchors.
class FullScreenHelper final : public UiComponent {
public:
    static void Describe(Fields& fields) { fields.Field("rootCanvasTrans", &FullScreenHelper::rootCanvasTrans); }

    Ref<UiRect> rootCanvasTrans;

private:
    void FirstFrame() override;
};
