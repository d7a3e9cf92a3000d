#pragma once

#include "engine/ui/graphics/Shadow.h"

/// An outline made of four shadows, one at each corner.
class Outline : public Shadow {
public:
    void ModifyMesh(UiMesh& mesh) override;
};
