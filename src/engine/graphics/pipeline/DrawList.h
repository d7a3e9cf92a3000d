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

/// A stencil mask is drawn twice, without colour: as `Open` before the masked content and as `Close` after it.
enum class MaskStep : uint8_t { None, Open, Close };

/// The settings for drawing geometry. Consecutive geometry with equal states is merged into one draw call.
struct DrawState {
    /// Empty for the default material.
    Ref<Material> material;
    /// If empty, the main texture of `overrides` or `material` is used. Without a main texture, a white texture is
    /// used.
    Ref<Texture> texture;
    /// Values that take precedence over those of `material`.
    Ref<Material> overrides;
    /// Draws only the part of the geometry that is inside this rectangle on the screen. The rectangle is in world
    /// coordinates, at z = 0.
    std::optional<Rect> clip;
    /// The number of masks that clip the geometry. A mask does not clip its own geometry.
    uint8_t maskDepth = 0;
    MaskStep maskStep = MaskStep::None;
    Topology topology = Topology::Triangles;

    /// Returns the first value found in the overrides, the material and the global values. For example:
    /// `Resolve(&Material::FindValue, "_Color")`.
    template <class Value>
    Value Resolve(Value (Material::*find)(std::string_view) const, std::string_view name) const {
        for (const Ref<Material>& source : {overrides, material}) {
            if (Value value = source ? ((*source).*find)(name) : Value()) return value;
        }
        return (Material::Globals().*find)(name);
    }

    bool operator==(const DrawState&) const = default;
};

/// Geometry in world space, in drawing order. Canvases and mesh renderers cache their geometry in lists of their own
/// and append these lists to the frame's list. This is faster than transforming the geometry in each frame.
class DrawList {
public:
    /// The indices of one draw call.
    struct Run {
        DrawState state;
        uint32_t firstIndex = 0;
        uint32_t indexCount = 0;

        bool operator==(const Run&) const = default;
    };

    void Clear();

    /// Adds a mesh, transformed by `toWorld`, with its colours multiplied by `tint`. Indices must be valid for
    /// `vertices`.
    void Add(const DrawState& state, std::span<const Vertex> vertices, std::span<const uint32_t> indices,
             const Matrix4& toWorld, Color tint = Color::White());
    /// Adds a quad for every four vertices, which must be in order around the quad's edge.
    void AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Matrix4& toWorld,
                  Color tint = Color::White());
    /// Adds vertices without indices, to be followed by calls of `AddIndices`. Returns the added vertices, which are
    /// valid until more are added.
    std::span<Vertex> AddVertices(std::span<const Vertex> vertices, const Matrix4& toWorld,
                                  Color tint = Color::White());
    /// Index 0 is the first vertex of the latest `AddVertices` or `Append`.
    void AddIndices(const DrawState& state, std::span<const uint32_t> indices);
    /// Sets the normals of the latest `AddVertices`. Pass the same `toWorld`.
    void AddNormals(std::span<const Vector3> normals, const Matrix4& toWorld);
    void Append(const DrawList& other);
    /// Calls `add` and returns the runs that it added. Other geometry is not merged into these runs, so the caller may
    /// change their states.
    std::span<Run> AddSeparateRuns(const auto& add) {
        const size_t first = runs_.size();
        EndRun();
        add();
        EndRun();
        return std::span(runs_).subspan(first);
    }
    /// Prevents merging: the geometry added next starts a new run.
    void EndRun() { runIsOpen_ = false; }

    std::span<const Vertex> Vertices() const { return vertices_; }
    /// One for each vertex. Empty if no vertex has a normal, which saves memory for sprites and canvases.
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
    /// Index of the first vertex of the latest `AddVertices` or `Append`.
    uint32_t baseVertex_ = 0;
    bool runIsOpen_ = false;
};
