#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/graphics/pipeline/Vertex.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Rect.h"

enum class Topology : uint8_t { Triangles, Lines };

/// A stencil mask is its shape drawn twice, invisibly: as `Open` before what it masks and as `Close` after it.
enum class MaskStep : uint8_t { None, Open, Close };

/// How geometry is drawn. Neighbours in a list that agree in all of this cost one draw call together.
struct DrawState {
    /// Empty: the default material.
    Ref<Material> material;
    /// Empty: the material's main texture, or else white.
    Ref<Texture> texture;
    /// Values that win over the material's.
    Ref<Material> overrides;
    /// Nothing is drawn outside this rectangle of the world's plane z = 0, where canvases stand.
    std::optional<Rect> clip;
    /// How many masks lie around the geometry. Both steps of a mask give the depth outside that mask.
    uint8_t maskDepth = 0;
    MaskStep maskStep = MaskStep::None;
    Topology topology = Topology::Triangles;

    /// Asks the overrides, then the material, then the global values: `Resolve(&Material::FindValue, "_Color")`.
    template <class Value>
    Value Resolve(Value (Material::*find)(std::string_view) const, std::string_view name) const {
        for (const Ref<Material>& source : {overrides, material}) {
            if (Value value = source ? ((*source).*find)(name) : Value()) return value;
        }
        return (Material::Globals().*find)(name);
    }

    bool operator==(const DrawState&) const = default;
};

/// Geometry in world space, in the order of drawing. The frame is one such list. Whoever has much that rarely changes
/// (a canvas, a large mesh) keeps a list of its own and appends it each frame, which is a plain copy.
class DrawList {
public:
    /// The indices of one draw call.
    struct Run {
        DrawState state;
        uint32_t firstIndex = 0;
        uint32_t indexCount = 0;

        bool operator==(const Run&) const = default;
    };

    /// Keeps the memory, so that filling the list again allocates nothing.
    void Clear();

    /// Adds a mesh, moved by `toWorld` and its colours multiplied by `tint`. Indices must lie within `vertices`.
    void Add(const DrawState& state, std::span<const Vertex> vertices, std::span<const uint32_t> indices,
             const Matrix4& toWorld, Color tint = Color::White());
    /// Adds quads: every four vertices, in order around the edge, are one.
    void AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Matrix4& toWorld,
                  Color tint = Color::White());
    /// Adds vertices without indices, for several calls of `AddIndices`. The span lasts until more are added.
    std::span<Vertex> AddVertices(std::span<const Vertex> vertices, const Matrix4& toWorld,
                                  Color tint = Color::White());
    /// Indices count from the first of the vertices that were added last.
    void AddIndices(const DrawState& state, std::span<const uint32_t> indices);
    /// Gives the vertices that were added last these normals, turned as `toWorld` turned the vertices.
    void AddNormals(std::span<const Vector3> normals, const Matrix4& toWorld);
    /// The other's vertices count as added last.
    void Append(const DrawList& other);
    /// The draw calls of what `add` adds, shared with nothing else, so that their states can be changed.
    std::span<Run> Apart(const auto& add) {
        const size_t first = runs_.size();
        EndRun();
        add();
        EndRun();
        return std::span(runs_).subspan(first);
    }
    /// What is added next starts a draw call of its own.
    void EndRun() { runIsOpen_ = false; }

    std::span<const Vertex> Vertices() const { return vertices_; }
    /// One for each vertex, or none while no vertex has one: sprites and canvases do not pay for them.
    std::span<const Vector3> Normals() const { return normals_; }
    std::span<const uint32_t> Indices() const { return indices_; }
    std::span<const Run> Runs() const { return runs_; }

    bool operator==(const DrawList& other) const;

private:
    std::span<uint32_t> GrowRun(const DrawState& state, size_t count);

    std::vector<Vertex> vertices_;
    std::vector<Vector3> normals_;
    std::vector<uint32_t> indices_;
    std::vector<Run> runs_;
    /// The first of the vertices that were added last.
    uint32_t baseVertex_ = 0;
    bool runIsOpen_ = false;
};
