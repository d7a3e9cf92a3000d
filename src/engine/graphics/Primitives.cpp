/*
 * Builds both shapes with one routine, which passes the corners of a divided cube through a bend
 * function. MeshOf makes each mesh on first use and keeps it. Create puts the mesh on a new
 * object, with one material for all such objects.
 */
#include "engine/graphics/Primitives.h"

#include "engine/graphics/MeshRenderer.h"

namespace Primitives {
namespace {

constexpr std::string_view kLitShader = "Lit/Solid";
constexpr int kSphereSquaresAcross = 8;

/// Returns the mesh of a cube whose faces are divided into squares. `bend` returns the final position of each corner.
Ref<Mesh> BentCube(std::string name, int squaresAcross, Vector3 (*bend)(Vector3)) {
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    // A row of 8 squares has 9 corners, so each face of the sphere has 81 vertices.
    const auto side = static_cast<uint32_t>(squaresAcross + 1);
    for (const Vector3 facing :
         {Vector3::Right(), Vector3::Left(), Vector3::Up(), Vector3::Down(), Vector3::Forward(), Vector3::Back()}) {
        // For the top and bottom faces, Up would be parallel to `facing` and make the cross
        // product zero.
        const Vector3 up = facing.y == 0 ? Vector3::Up() : Vector3::Forward();
        const Vector3 right = Cross(facing, up);
        for (uint32_t row = 0; row < side; ++row) {
            for (uint32_t column = 0; column < side; ++column) {
                const auto corner = static_cast<uint32_t>(vertices.size());
                const Vector2 uv = Vector2{static_cast<float>(column), static_cast<float>(row)} / (side - 1.0f);
                vertices.push_back(
                    {.position = bend(facing / 2 + right * (uv.x - 0.5f) + up * (uv.y - 0.5f)), .uv = uv});
                // The last row and column start no squares. With one square per face, only corner
                // 0 of the first face adds triangles: 0, 2, 3 and 3, 1, 0.
                if (row + 1 == side || column + 1 == side) continue;
                indices.insert(indices.end(),
                               {corner, corner + side, corner + side + 1, corner + side + 1, corner + 1, corner});
            }
        }
    }
    const Ref<Mesh> mesh = Mesh::Create(std::move(name));
    mesh->SetVertices(std::move(vertices));
    mesh->SetIndices(std::move(indices));
    mesh->ComputeNormals();
    return mesh;
}

}  // namespace

Ref<Mesh> MeshOf(Shape shape) {
    static Ref<Mesh> cube;
    static Ref<Mesh> sphere;
    if (shape == Shape::Cube) {
        if (!cube) cube = BentCube("Cube", 1, [](Vector3 corner) { return corner; });
        return cube;
    }
    // Each corner moves to distance 0.5 from the centre: (0.5, 0.5, 0.5) becomes about (0.29,
    // 0.29, 0.29).
    if (!sphere)
        sphere = BentCube("Sphere", kSphereSquaresAcross, [](Vector3 corner) { return corner.Normalized() / 2; });
    return sphere;
}

Ref<SceneObject> Create(Shape shape, std::string name) {
    static Ref<Material> material;
    if (!material) material = Material::Create(Shader::Find(kLitShader));
    const Ref<SceneObject> object = SceneObject::Create(std::move(name));
    const Ref<MeshRenderer> renderer = object->AddComponent<MeshRenderer>();
    renderer->mesh = MeshOf(shape);
    // To recolour a single object, use its renderer's OwnMaterial, because changes to this
    // material show on all of them.
    renderer->SetSharedMaterial(material);
    return object;
}

}  // namespace Primitives
