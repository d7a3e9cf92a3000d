#pragma once

#include "engine/ui/UiComponent.h"

/// In its first frame, gives its rect the size of the root canvas, if one is named.
class FullScreenHelper final : public UiComponent {
public:
    static void Describe(Fields& fields) { fields.Field("rootCanvasTrans", &FullScreenHelper::rootCanvasTrans); }

    Ref<UiRect> rootCanvasTrans;

private:
    void FirstFrame() override;
};
