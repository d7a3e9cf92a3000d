#pragma once

#include "engine/graphics/MeshRenderer.h"

namespace Wn3 {

/// Selects the material that this object's mesh renderer uses.
class MeshMaterialGroup final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<Material>> materials;

    int MaterialIndex() const { return index; }
    /// Does nothing if there is no material with this index.
    void SetMaterialIndex(int value);

private:
    int index = 0;
};

}  // namespace Wn3
