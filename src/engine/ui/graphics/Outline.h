#pragma once

#include "engine/ui/graphics/Shadow.h"

/// An outline made of four shadows, one in each diagonal direction.
class Outline : public Shadow {
public:
    void ModifyMesh(UiMesh& mesh) override;
};
