#include "tools/map/March.h"

#include "base/SetIfNew.h"
#include "engine/loop/Time.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Intersections.h"
#include "map/hosts/MapMgr.h"
#include "tools/map/SquadFigures.h"

namespace Qelt::Map {
namespace {

constexpr float kMarchingSpeed = 0.45f;
constexpr float kNearLineWidth = 0.2f;
/// In line widths per second.
constexpr float kArrowSpeed = 2;
/// Trees within this distance of a squad are hidden. Each time the squad has walked this distance, the hidden area
/// moves.
constexpr float kClearingRadius = 1.2f;

Rect AreaOf(std::span<const Vector3> path) {
    Vector2 least = path.front().XZ(), greatest = least;
    for (const Vector3 corner : path) {
        least = Min(least, corner.XZ());
        greatest = Max(greatest, corner.XZ());
    }
    return Rect::FromMinMax(least, greatest);
}

/// Removes corners that are closer together than the line's width, because they would distort the line.
std::vector<Vector3> WithoutCloseCorners(std::span<const Vector3> path, float width) {
    std::vector<Vector3> kept{path.front()};
    for (const Vector3 corner : path.subspan(1, path.size() - 2)) {
        if (Distance(corner, kept.back()) > width && Distance(corner, path.back()) > width) kept.push_back(corner);
    }
    kept.push_back(path.back());
    return kept;
}

}  // namespace

March::March(const WorldPlaces::Route& route, std::vector<Vector3> path)
    : path_(std::move(path)),
      length_(MarchLine::GetLength(path_)),
      area_(AreaOf(path_)),
      color_(route.color),
      walked_(route.walked),
      squad_(Marker::Of(route.prefab)),
      material_(MapModuleResourceMgr::LoadMaterial(MarchLine::kMaterial)->Clone()),
      line_(std::make_unique<MarchLine>(squad_->id(), MarchLine::kTemplate, material_, color_, std::span<Vector3>(), 0,
                                        kArrowSpeed, kNearLineWidth)) {}

March::~March() {
    MoveTreesAside(/*isShown=*/false);
    squad_->Remove();
    Destroy(material_);
}

void March::Update(float growth, const Rect& view) {
    // With exponents below 1, the sizes grow more slowly than the visible ground. So squads and lines look smaller from
    // a greater height, and do not cover the cities.
    Walk(std::pow(growth, 0.75f));
    const float width = kNearLineWidth * std::pow(growth, 0.92f);

    const bool showsLine = length_ > 7 * width && Utils::RectOverlap(area_, view);
    line_->SetActive(showsLine);
    if (!showsLine) return;
    FitLine(width);
    line_->SetMarchedPercent(walked_ / length_);
}

void March::Walk(float size) {
    walked_ += kMarchingSpeed * Time::Delta();
    if (walked_ >= length_) walked_ = 0;

    size_t next = 1;
    float along = walked_;
    for (; next + 1 < path_.size() && along > Distance(path_[next - 1], path_[next]); ++next)
        along -= Distance(path_[next - 1], path_[next]);
    const Vector3 heading = (path_[next] - path_[next - 1]).Normalized();
    squad_->Put(path_[next - 1] + heading * along, size);

    const Ref<SceneObject> shown = squad_->Shown();
    const Ref<SquadFigures> figures = shown ? shown->GetComponent<SquadFigures>() : nullptr;
    if (figures) figures->Face(heading);
    MoveTreesAside(static_cast<bool>(figures));
}

// Hides the trees in an area around the squad. Each step hides a new area. Even and odd steps use different ids, so
// that the area of the previous step can stay hidden.
void March::MoveTreesAside(bool isShown) {
    const int step = isShown ? Maths::FloorToInt(walked_ / kClearingRadius) : -1;
    if (!SetIfNew(clearedStep_, step)) return;
    const auto idOf = [&](int number) { return int64_t{squad_->id()} * 2 + number % 2; };
    if (!isShown) {
        for (const int number : {0, 1}) MapMgr::OnHideNPC(idOf(number));
        return;
    }
    MapMgr::OnHideNPC(idOf(step));
    MapMgr::OnShowNPC(idOf(step), squad_->GetPosition(), kClearingRadius);
}

void March::FitLine(float width) {
    if (std::abs(width - lineWidth_) < 0.02f * width) return;
    lineWidth_ = width;
    std::vector<Vector3> corners = WithoutCloseCorners(path_, width);
    line_->Create(material_, color_, corners, 0, kArrowSpeed, width);
    // `Create` shortens the line at both ends. Rebuild the mesh, so that the line reaches both ends of the path.
    line_->RebuildMesh(WithoutCloseCorners(path_, width));
}

}  // namespace Qelt::Map
