#pragma once

#include "engine/ui/UiComponent.h"

/// In the first frame, gives its object the size of `rootCanvasTrans`, if set. The anchors must not stretch the object.
class FullScreenHelper final : public UiComponent {
public:
    static void Describe(Fields& fields) { fields.Field("rootCanvasTrans", &FullScreenHelper::rootCanvasTrans); }

    Ref<UiRect> rootCanvasTrans;

private:
    void FirstFrame() override;
};
