#pragma once

#include "engine/ui/graphics/Shadow.h"

namespace Qelt::UI {

/// A shadow in eight directions.
class QeltOutline : public Shadow {
public:
    void ModifyMesh(UiMesh& mesh) override;
};

}  // namespace Qelt::UI
