#pragma once

#include <span>

#include "engine/graphics/MeshRenderer.h"

class SceneObject;

namespace Qelt::Map {

/// The route of a march: a flat ribbon with running arrows, paler where it has been walked. It is empty for fewer than
/// two points and for a route too short to have its ends pulled in. Its object and its mesh end with it.
class MarchLine {
public:
    static constexpr char kTemplate[] = "Assets/Res/Map/MarchLine/MarchLine.prefab";
    static constexpr char kMaterial[] = "Assets/Res/Map/MarchLine/MarchLine.mat";

    /// It writes to the material, so give each line a copy of its own, which stays the caller's. The speeds are in
    /// widths a second, across and along.
    MarchLine(int64_t id, const std::string& assetPath, Ref<Material> material, Color color, std::span<Vector3> points,
              float speedU, float speedV, float lineWidth);
    MarchLine(const MarchLine&) = delete;
    ~MarchLine() { Destroy(); }

    int64_t Id() const { return id_; }
    float Length() const { return length_; }
    /// Empty if the template did not load.
    Ref<SceneObject> gameObject() const { return gameObject_; }

    /// Starts anew, with nothing marched. It pulls in the ends of the caller's points.
    void Create(Ref<Material> material, Color color, std::span<Vector3> points, float speedU, float speedV,
                float lineWidth);
    /// From 0 to 1.
    void SetMarchedPercent(float value);
    /// Lays the ribbon along other points, whose ends are not pulled in.
    void RebuildMesh(std::span<const Vector3> points);
    void SetActive(bool active);
    void Destroy();

    static float GetLength(std::span<const Vector3> points);
    /// Moves both ends half a unit towards their neighbours.
    static void FixEndPoint(std::span<Vector3> points);
    /// A new mesh, which is the caller's. Across it u runs from 0 to 1; along it v rises by `textureSizeRatio` for each
    /// width.
    Ref<Mesh> BuildMesh(Color color, std::span<const Vector3> points, float textureSizeRatio, float width);

private:
    int64_t id_;
    Ref<SceneObject> gameObject_;
    Ref<MeshRenderer> renderer_;
    /// The mesh that the line built, and not the template's.
    Ref<Mesh> mesh_;
    float length_ = 0;
    float maxV_ = 0;
    Color color_;
    float width_ = 0;
};

}  // namespace Qelt::Map
