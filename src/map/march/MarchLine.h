#pragma once

#include <span>

#include "engine/graphics/MeshRenderer.h"

class SceneObject;

namespace Qelt::Map {

/// The route of a march: a flat ribbon with moving arrows. The part that has been walked is paler. `Create` builds an
/// empty ribbon if the route is not longer than one unit. The destructor destroys the line's scene object and mesh.
class MarchLine {
public:
    static constexpr char kTemplate[] = "Assets/Res/Map/MarchLine/MarchLine.prefab";
    static constexpr char kMaterial[] = "Assets/Res/Map/MarchLine/MarchLine.mat";

    /// Changes `material`, so pass a separate copy for each line. The caller owns the copy. `speedU` and `speedV` are
    /// the speeds of the arrows across and along the line, in line widths per second.
    MarchLine(int64_t id, const std::string& assetPath, Ref<Material> material, Color color, std::span<Vector3> points,
              float speedU, float speedV, float lineWidth);
    MarchLine(const MarchLine&) = delete;
    ~MarchLine() { Destroy(); }

    int64_t Id() const { return id_; }
    float Length() const { return length_; }
    /// Null if the template could not be loaded, and after `Destroy`.
    Ref<SceneObject> gameObject() const { return gameObject_; }

    /// Builds the line again and sets the walked part to 0. Calls `FixEndPoint`, which moves the first and the last of
    /// `points`.
    void Create(Ref<Material> material, Color color, std::span<Vector3> points, float speedU, float speedV,
                float lineWidth);
    /// `value` is the walked part of the route, from 0 to 1.
    void SetMarchedPercent(float value);
    /// Builds the ribbon from other points, without `FixEndPoint`.
    void RebuildMesh(std::span<const Vector3> points);
    void SetActive(bool active);
    void Destroy();

    static float GetLength(std::span<const Vector3> points);
    /// Moves the first and last point half a unit towards their neighbours.
    static void FixEndPoint(std::span<Vector3> points);
    /// Returns a new mesh, which the caller owns, and updates `Length`. The texture is as wide as the line. Along the
    /// line, the texture repeats `textureSizeRatio` times over a distance of `width`.
    Ref<Mesh> BuildMesh(Color color, std::span<const Vector3> points, float textureSizeRatio, float width);

private:
    int64_t id_;
    Ref<SceneObject> gameObject_;
    Ref<MeshRenderer> renderer_;
    /// Owned by the line, unlike the mesh of the template.
    Ref<Mesh> mesh_;
    float length_ = 0;
    float maxV_ = 0;
    Color color_;
    float width_ = 0;
};

}  // namespace Qelt::Map
