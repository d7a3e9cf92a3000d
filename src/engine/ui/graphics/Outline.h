#pragma once

#include "engine/ui/graphics/Shadow.h"

/// A shadow towards all four corners.
class Outline : public Shadow {
public:
    void ModifyMesh(UiMesh& mesh) override;
};
