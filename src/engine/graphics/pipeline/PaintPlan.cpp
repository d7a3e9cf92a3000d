#include "engine/graphics/pipeline/PaintPlan.h"

#include <algorithm>

#include "engine/graphics/pipeline/ChangedSquares.h"
#include "engine/graphics/pipeline/ListDifferences.h"

namespace {

using Part = PaintPlan::Part;

/// Consecutive views of a batch that draw into the same target.
struct Painting {
    const Batch* batch;
    size_t firstView;
    size_t viewCount;
    Rect area;

    std::span<const Batch::View> Views() const { return batch->Views().subspan(firstView, viewCount); }
    const Ref<RenderTexture>& Target() const { return Views().front().target; }
    std::span<const DrawList::Run> RunsOf(const Batch::View& view) const {
        return batch->List().Runs().subspan(view.firstRun, view.runCount);
    }
    std::span<const DrawList::Run> Runs() const {
        const size_t first = Views().front().firstRun;
        return batch->List().Runs().subspan(first, Views().back().firstRun + Views().back().runCount - first);
    }
};

/// Six consecutive indices of a draw call: usually the two triangles of a quad. The last piece may be shorter.
struct Piece {
    static constexpr uint32_t kLength = 6;

    const Batch::View* view;
    const DrawList::Run* run;
    std::span<const uint32_t> indices;
    uint32_t firstIndex;
    /// Includes state, vertices and normals. Different pieces have equal hashes with a chance of about 1 in 2^64.
    size_t hash = 0;
};

std::vector<Painting> PaintingsOf(const Batch& batch, Vector2 screenSize) {
    std::vector<Painting> paintings;
    const std::span<const Batch::View> views = batch.Views();
    for (size_t index = 0; index < views.size(); ++index) {
        const Ref<RenderTexture>& target = views[index].target;
        if (index > 0 && views[index - 1].target == target) {
            ++paintings.back().viewCount;
        } else {
            paintings.push_back({&batch, index, 1, Rect::FromMinSize({}, target ? target->Size() : screenSize)});
        }
    }
    return paintings;
}

const ShaderSource& ShaderOf(const DrawList::Run& run) { return Material::ShaderOf(run.state.material).Source(); }

/// True if the colour of each pixel depends only on the triangles that cover the pixel. For example, false if the
/// target is not cleared first.
bool IsPlain(const Painting& painting) {
    const auto isPlain = [&](const Batch::View& view) {
        return view.clear != CameraClear::Nothing && !view.replacement.shader && !view.makesDepthTexture &&
               !view.multisampled && std::ranges::none_of(painting.RunsOf(view), [](const DrawList::Run& run) {
                   return ShaderOf(run).movesVertices;
               });
    };
    return painting.Views().front().clear == CameraClear::Color && std::ranges::all_of(painting.Views(), isPlain);
}

void ForEachPieceOf(const Painting& painting, const Batch::View& view, const DrawList::Run& run, auto&& visit) {
    const auto indices = painting.batch->List().Indices().subspan(run.firstIndex, run.indexCount);
    for (uint32_t first = 0; first < run.indexCount; first += Piece::kLength) {
        const auto own = indices.subspan(first, std::min(Piece::kLength, run.indexCount - first));
        visit(Piece{&view, &run, own, run.firstIndex + first});
    }
}

// --- Areas of pieces -------------------------------------------------------------------------------------------------

/// Returns nothing if the point is not between the near and the far plane. Geometry with such a corner is clipped, so
/// its pixels cannot be computed from its corners.
std::optional<Vector2> PixelOf(const Painting& painting, const Batch::View& view, Vector3 point) {
    const Vector4 clip = view.worldToClip * Vector4::FromXYZ(point, 1);
    if (!(clip.w > 0 && std::abs(clip.z) <= clip.w)) return std::nullopt;
    return painting.area.PointAt((Vector2{clip.x, clip.y} / clip.w + Vector2::One()) / 2);
}

/// Bounds of all pixels that a shape with these corners may touch.
Rect PixelsAround(const Painting& painting, const Batch::View& view, std::span<const Vector3> corners) {
    Vector2 low = Vector2::One() * Maths::kInfinity;
    Vector2 high = -low;
    for (const Vector3 corner : corners) {
        const std::optional<Vector2> pixel = PixelOf(painting, view, corner);
        if (!pixel) return painting.area;
        low = Min(low, *pixel);
        high = Max(high, *pixel);
    }
    return Rect::FromMinMax(Max(painting.area.Min(), low - Vector2::One()),
                            Min(painting.area.Max(), high + Vector2::One()));
}

Rect PixelsAround(const Painting& painting, const Piece& piece) {
    std::array<Vector3, Piece::kLength> corners;
    const auto end = std::ranges::transform(piece.indices, corners.begin(), [&](uint32_t index) {
                         return painting.batch->List().Vertices()[index].position;
                     }).out;
    const Rect box = PixelsAround(painting, *piece.view, {corners.begin(), end});
    const std::optional<Rect>& clip = piece.run->state.clip;
    if (!clip) return box;
    const Vector3 clipCorners[] = {Vector3::FromXY(clip->Min()), Vector3::FromXY(clip->Max())};
    return box.Intersection(PixelsAround(painting, *piece.view, clipCorners));
}

/// Returns nothing if the piece is not a quad.
std::optional<std::array<Vertex, 4>> CornersOfQuad(const Painting& painting, const Piece& piece) {
    const std::span<const uint32_t> indices = piece.indices;
    if (indices.size() < Piece::kLength || indices[2] != indices[3] || indices[5] != indices[0]) return std::nullopt;
    const std::span<const Vertex> vertices = painting.batch->List().Vertices();
    return {{vertices[indices[0]], vertices[indices[1]], vertices[indices[2]], vertices[indices[4]]}};
}

// --- Opaque pictures that hide others --------------------------------------------------------------------------------

/// The position in a batch at which to start painting an area of the target.
struct Start {
    size_t view;
    uint32_t firstIndex;
};

struct Cover {
    Start start;
    /// The pixels in which the opaque picture hides everything below it.
    Rect area;
};

bool IsOpaque(const DrawList::Run& run) {
    const DrawState& state = run.state;
    if (!state.texture || !state.texture->IsOpaque() || state.clip || state.maskDepth > 0 ||
        state.maskStep != MaskStep::None || state.topology != Topology::Triangles || !ShaderOf(run).tintsTexture ||
        ShaderOf(run).blend != Blend::Alpha) {
        return false;
    }
    const auto color = state.Resolve(&Material::FindValue, Material::kMainColor);
    return !color || color->w >= 1;
}

/// Returns the area of an axis-aligned rectangle with opaque corners, and an empty area for any other piece.
Rect CoveredBy(const Painting& painting, const Piece& piece) {
    const auto vertices = CornersOfQuad(painting, piece);
    if (!vertices) return {};
    std::array<Vector2, 4> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        const std::optional<Vector2> pixel = PixelOf(painting, *piece.view, (*vertices)[i].position);
        if (!pixel || (*vertices)[i].color.a < 255) return {};
        corners[i] = *pixel;
    }
    // In pixels; too small to change which pixels are covered.
    constexpr float kTolerance = 0.001f;
    const auto isSame = [](float a, float b) { return std::abs(a - b) < kTolerance; };
    const auto [a, b, c, d] = corners;
    const bool isUpright = (isSame(a.x, b.x) && isSame(c.x, d.x) && isSame(a.y, d.y) && isSame(b.y, c.y)) ||
                           (isSame(a.y, b.y) && isSame(c.y, d.y) && isSame(a.x, d.x) && isSame(b.x, c.x));
    if (!isUpright) return {};
    // A pixel counts as covered if its centre is covered.
    const Vector2 low = Min(a, c) - Vector2::One() * 0.49f;
    const Vector2 high = Max(a, c) + Vector2::One() * 0.49f;
    return Rect::FromMinMax(Max(painting.area.Min(), {std::ceil(low.x), std::ceil(low.y)}),
                            Min(painting.area.Max(), {std::floor(high.x), std::floor(high.y)}));
}

/// Returns the opaque pictures that hide everything below them, in drawing order.
std::vector<Cover> CoversIn(const Painting& painting) {
    std::vector<Cover> covers;
    for (size_t index = 0; const Batch::View& view : painting.Views()) {
        const std::span<const DrawList::Run> runs = painting.RunsOf(view);
        // Solid shaders write depth values, and shaders with `paintsOnce` write stencil values. These values affect
        // later draws of the view. So the draws below an opaque picture must not be skipped.
        const bool affectsLaterDraws = std::ranges::any_of(runs, [](const DrawList::Run& run) {
            return ShaderOf(run).blend == Blend::Solid || ShaderOf(run).paintsOnce;
        });
        for (const DrawList::Run& run : runs) {
            if (affectsLaterDraws || !IsOpaque(run)) continue;
            ForEachPieceOf(painting, view, run, [&](const Piece& piece) {
                const Rect area = CoveredBy(painting, piece);
                if (!area.IsEmpty()) covers.push_back({{painting.firstView + index, piece.firstIndex}, area});
            });
        }
        ++index;
    }
    return covers;
}

Start StartFor(const Rect& area, const Painting& painting, std::span<const Cover> covers) {
    for (size_t left = covers.size(); left > 0; --left) {
        const Cover& cover = covers[left - 1];
        if (cover.area.Intersection(area) == area) return cover.start;
    }
    return {painting.firstView, 0};
}

// --- Changed areas ---------------------------------------------------------------------------------------------------

size_t HashOfBytes(const auto& value) {
    return std::hash<std::string_view>()(AsText(std::span(reinterpret_cast<const uint8_t*>(&value), sizeof value)));
}

size_t HashOf(const DrawState& state, size_t view) {
    const struct {
        size_t view;
        int texture, material, overrides, hasClip, maskDepth, maskStep, topology, nothing;
        Rect clip;
    } all{view,
          state.texture.InstanceId(),
          state.material.InstanceId(),
          state.overrides.InstanceId(),
          state.clip.has_value(),
          state.maskDepth,
          static_cast<int>(state.maskStep),
          static_cast<int>(state.topology),
          0,
          state.clip.value_or(Rect())};
    return HashOfBytes(all);
}

size_t HashOf(const Piece& piece, const DrawList& list, size_t state) {
    struct {
        size_t state;
        std::array<Vertex, Piece::kLength> vertices;
        std::array<Vector3, Piece::kLength> normals;
    } all{state, {}, {}};
    for (size_t i = 0; i < piece.indices.size(); ++i) {
        all.vertices[i] = list.Vertices()[piece.indices[i]];
        if (!list.Normals().empty()) all.normals[i] = list.Normals()[piece.indices[i]];
    }
    return HashOfBytes(all);
}

/// Returns all pieces except those below an opaque picture that covers the whole target.
std::vector<Piece> VisiblePieces(const Painting& painting) {
    const Start start = StartFor(painting.area, painting, CoversIn(painting));
    std::vector<Piece> pieces;
    for (size_t index = start.view - painting.firstView; index < painting.viewCount; ++index) {
        const Batch::View& view = painting.Views()[index];
        for (const DrawList::Run& run : painting.RunsOf(view)) {
            const size_t state = HashOf(run.state, index);
            ForEachPieceOf(painting, view, run, [&](Piece piece) {
                if (piece.firstIndex < start.firstIndex) return;
                piece.hash = HashOf(piece, painting.batch->List(), state);
                pieces.push_back(piece);
            });
        }
    }
    return pieces;
}

std::vector<size_t> HashesOf(std::span<const Piece> pieces) {
    std::vector<size_t> hashes;
    for (const Piece& piece : pieces) hashes.push_back(piece.hash);
    return hashes;
}

void MarkDifferences(const Painting& before, const Painting& now, ChangedSquares& changes) {
    const std::vector<Piece> piecesBefore = VisiblePieces(before);
    const std::vector<Piece> piecesNow = VisiblePieces(now);
    const auto unpaired = ListDifferences::Between(HashesOf(piecesBefore), HashesOf(piecesNow));
    for (const size_t place : unpaired.before) changes.Mark(PixelsAround(before, piecesBefore[place]));
    for (const size_t place : unpaired.now) changes.Mark(PixelsAround(now, piecesNow[place]));
}

/// The parts of a render texture that are painted in this frame.
struct ChangedTexture {
    Ref<RenderTexture> texture;
    std::vector<Rect> parts;
};

bool Shows(const DrawState& state, const Ref<Texture>& texture) {
    return state.texture == texture || (state.material && state.material->Uses(texture)) ||
           (state.overrides && state.overrides->Uses(texture)) || Material::Globals().Uses(texture);
}

/// Returns the pixels in which `piece` shows the area `part` of `texture`. If these pixels cannot be computed, returns
/// all pixels of `piece`.
Rect PixelsShowing(const Ref<RenderTexture>& texture, const Rect& part, const Painting& painting, const Piece& piece) {
    const Rect whole = PixelsAround(painting, piece);
    const DrawState& state = piece.run->state;
    const auto corners = CornersOfQuad(painting, piece);
    if (!corners || state.texture != texture || !ShaderOf(*piece.run).tintsTexture ||
        state.Resolve(&Material::FindValue, "_MainTexTiling")) {
        return whole;
    }
    const auto& [origin, up, opposite, right] = *corners;
    const Rect uv = Rect::FromMinMax(origin.uv, opposite.uv);
    const bool isUpright = up.uv == Vector2{uv.x, uv.YMax()} && right.uv == Vector2{uv.XMax(), uv.y};
    // In a quad that is not a parallelogram, the two triangles stretch the texture differently.
    const Vector3 diagonal = opposite.position - origin.position;
    const Vector3 kink = origin.position + opposite.position - up.position - right.position;
    const bool isParallelogram = kink.Length() <= 1e-4f * diagonal.Length();
    if (!isUpright || !isParallelogram || uv.IsEmpty() || uv.Intersection({0, 0, 1, 1}) != uv) return whole;

    // Filtering spreads a texel's colour to neighbouring pixels.
    const Vector2 margin = Vector2::One() * 2;
    const Vector2 size = texture->Size();
    const auto toQuad = [&](Vector2 texel) {
        const Vector2 at{texel.x / size.x, texel.y / size.y};
        return Vector2{(at.x - uv.x) / uv.width, (at.y - uv.y) / uv.height};
    };
    const Vector2 low = Max({}, Min(Vector2::One(), toQuad(part.Min() - margin)));
    const Vector2 high = Max({}, Min(Vector2::One(), toQuad(part.Max() + margin)));
    const auto placeOf = [&](float across, float along) {
        return Lerp(Lerp(origin.position, right.position, across), Lerp(up.position, opposite.position, across), along);
    };
    const Vector3 shown[] = {placeOf(low.x, low.y), placeOf(low.x, high.y), placeOf(high.x, high.y),
                             placeOf(high.x, low.y)};
    return whole.Intersection(PixelsAround(painting, *piece.view, shown));
}

void MarkWhereShown(const ChangedTexture& changed, const Painting& painting, ChangedSquares& changes) {
    for (const Batch::View& view : painting.Views()) {
        for (const DrawList::Run& run : painting.RunsOf(view)) {
            if (!Shows(run.state, changed.texture)) continue;
            ForEachPieceOf(painting, view, run, [&](const Piece& piece) {
                for (const Rect& part : changed.parts)
                    changes.Mark(PixelsShowing(changed.texture, part, painting, piece));
            });
        }
    }
}

/// True if the first painting uses its own target as a texture, or the target of a later painting. Such a texture may
/// still contain the previous frame.
bool ShowsPreviousFrame(std::span<const Painting> paintings) {
    return std::ranges::any_of(paintings, [&](const Painting& later) {
        const Ref<RenderTexture>& target = later.Target();
        return target && std::ranges::any_of(paintings.front().Runs(),
                                             [&](const DrawList::Run& run) { return Shows(run.state, target); });
    });
}

/// True if the target of the first painting is painted again later, after another target.
bool IsPaintedAgain(std::span<const Painting> paintings) {
    return std::ranges::count(paintings, paintings.front().Target(), &Painting::Target) > 1;
}

/// True if the changes between the two batches can be found by comparing their pieces.
bool CanCompare(std::span<const Painting> before, std::span<const Painting> now) {
    const auto hasSameSettings = [](Batch::View a, const Batch::View& b) {
        a.firstRun = b.firstRun;
        a.runCount = b.runCount;
        return a == b;
    };
    for (size_t index = 0; index < now.size(); ++index) {
        const std::span<const Painting> rest = now.subspan(index);
        if (!IsPlain(now[index]) || ShowsPreviousFrame(rest) || IsPaintedAgain(rest)) return false;
    }
    return std::ranges::equal(before, now, [&](const Painting& a, const Painting& b) {
        return IsPlain(a) && std::ranges::equal(a.Views(), b.Views(), hasSameSettings);
    });
}

void AddParts(const Painting& painting, std::span<const Rect> areas, std::vector<std::vector<Part>>& partsOfViews) {
    const size_t endOfViews = painting.firstView + painting.viewCount;
    partsOfViews.resize(endOfViews);
    const std::vector<Cover> covers = IsPlain(painting) ? CoversIn(painting) : std::vector<Cover>();
    for (const Rect& area : areas) {
        const Start start = StartFor(area, painting, covers);
        for (size_t view = start.view; view < endOfViews; ++view)
            partsOfViews[view].push_back({area, start.firstIndex});
    }
}

}  // namespace

PaintPlan PaintPlan::Everything(const Batch& batch, Vector2 screenSize) {
    PaintPlan plan;
    for (const Painting& painting : PaintingsOf(batch, screenSize))
        plan.partsOfViews_.resize(painting.firstView + painting.viewCount, {{painting.area}});
    return plan;
}

PaintPlan PaintPlan::AllVisible(const Batch& batch, Vector2 screenSize) {
    PaintPlan plan;
    for (const Painting& painting : PaintingsOf(batch, screenSize))
        AddParts(painting, {{painting.area}}, plan.partsOfViews_);
    return plan;
}

PaintPlan PaintPlan::Changes(const Batch& painted, const Batch& batch, Vector2 screenSize) {
    const std::vector<Painting> before = PaintingsOf(painted, screenSize);
    const std::vector<Painting> now = PaintingsOf(batch, screenSize);
    if (!CanCompare(before, now)) return AllVisible(batch, screenSize);

    PaintPlan plan;
    std::vector<ChangedTexture> changedTextures;
    for (size_t index = 0; index < now.size(); ++index) {
        ChangedSquares changes(now[index].area.Size());
        MarkDifferences(before[index], now[index], changes);
        for (const ChangedTexture& texture : changedTextures) MarkWhereShown(texture, now[index], changes);
        const std::vector<Rect> areas = changes.Rectangles();
        AddParts(now[index], areas, plan.partsOfViews_);
        if (!areas.empty()) changedTextures.push_back({now[index].Target(), areas});
    }
    return plan;
}

bool PaintPlan::IsEmpty() const {
    return std::ranges::all_of(partsOfViews_, [](const std::vector<Part>& parts) { return parts.empty(); });
}
