#pragma once

#include "engine/graphics/MeshRenderer.h"

namespace Wn3 {

/// Gives the mesh renderer on its object one of several materials.
class MeshMaterialGroup final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<Material>> materials;

    int MaterialIndex() const { return index; }
    /// A number without a material changes nothing.
    void SetMaterialIndex(int value);

private:
    void WhenCreated() override;

    int index = 0;
    Ref<MeshRenderer> m_MeshRenderer;
};

}  // namespace Wn3
