#include "engine/ui/graphics/MeshModifier.h"

namespace Qelt::TechArtTool {

/// Removes the middle slice of a nine-slice image. This saves drawing time if other graphics cover the middle.
class Hollow final : public MeshModifier {
    void ModifyMesh(UiMesh& mesh) override {
        constexpr int kVerticesOfSlice = 6;
        std::vector<Vertex> stream;
        mesh.CopyTriangleStream(stream);
        if (stream.size() != 9 * kVerticesOfSlice) return;
        const auto middle = stream.begin() + 4 * kVerticesOfSlice;
        stream.erase(middle, middle + kVerticesOfSlice);
        mesh.Clear();
        mesh.AddTriangleStream(stream);
    }
};

REGISTER_TYPE(Hollow);

}  // namespace Qelt::TechArtTool
