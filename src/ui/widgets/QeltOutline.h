#pragma once

#include "engine/ui/graphics/Shadow.h"

namespace Qelt::UI {

/// An outline made of eight shadows.
class QeltOutline : public Shadow {
public:
    void ModifyMesh(UiMesh& mesh) override;
};

}  // namespace Qelt::UI
