/*
 * Draws wire shapes as thin quads that are turned towards the camera. Each shape is split into
 * calls of `Line`, which clips the segment, widens it at both ends with `HalfWidthAt` and adds one
 * quad to the list. The pen keeps only references, so the camera and the list must outlive it.
 */
#include "engine/gizmos/GizmoPen.h"

#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/graphics/pipeline/DrawList.h"
#include "engine/scene/SceneObject.h"

void GizmoPen::Line(Vector3 from, Vector3 to, Color color) {
    // Clips the line at the near plane.
    const float fromDistance = camera_.DistanceTo(from);
    const float toDistance = camera_.DistanceTo(to);
    // Past this check, at least one end lies beyond the near plane. If the other needs clipping,
    // the distances differ, so `pointAt` has a range to divide by.
    if (!(std::max(fromDistance, toDistance) > camera_.nearClip)) return;
    const auto pointAt = [&](float distance) {
        return Lerp(from, to, Maths::InverseLerp(fromDistance, toDistance, distance));
    };
    // With a near plane at 0.5 and distances of -1 and 2, the start moves to 1.5 / 3 = half of the
    // line.
    const Vector3 start = fromDistance < camera_.nearClip ? pointAt(camera_.nearClip) : from;
    const Vector3 end = toDistance < camera_.nearClip ? pointAt(camera_.nearClip) : to;

    const Vector3 sight = camera_.orthographic ? camera_.Owner().Forward() : start - camera_.Owner().Position();
    // Perpendicular to both the line and the view. It is zero if the line has no length or points
    // straight at the camera.
    const Vector3 across = Cross(sight, end - start).Normalized();
    if (across == Vector3::Zero()) return;
    // In perspective, the farther end is wider in world units, which makes both look equally wide.
    const Vector3 atStart = across * HalfWidthAt(std::max(fromDistance, camera_.nearClip));
    const Vector3 atEnd = across * HalfWidthAt(std::max(toDistance, camera_.nearClip));
    const Color32 paint = color.ToColor32();
    const Vertex corners[] = {
        {start - atStart, paint}, {start + atStart, paint}, {end + atEnd, paint}, {end - atEnd, paint}};
    list_.AddQuads({}, corners, Matrix4());
}

void GizmoPen::WireBox(const Bounds& box, Color color) {
    if (!camera_.MaySee(box)) return;
    // The corners have the numbers 0 to 7. Each bit of the number selects the minimum or the maximum on one axis.
    const auto corner = [&](int number) {
        return box.Min() + Scale(box.size, {number & 1 ? 1.0f : 0, number & 2 ? 1.0f : 0, number & 4 ? 1.0f : 0});
    };
    for (int number = 0; number < 8; ++number) {
        for (const int axis : {1, 2, 4}) {
            // Visits each of the 12 edges once, from the corner whose bit is 0: corner 1 leads to
            // 3 and 5.
            if (!(number & axis)) Line(corner(number), corner(number | axis), color);
        }
    }
}

void GizmoPen::GroundRect(const Rect& rect, Color color) {
    const Vector3 corners[] = {
        {rect.x, 0, rect.y}, {rect.x, 0, rect.YMax()}, {rect.XMax(), 0, rect.YMax()}, {rect.XMax(), 0, rect.y}};
    for (int side = 0; side < 4; ++side) Line(corners[side], corners[(side + 1) % 4], color);
}

void GizmoPen::WireSphere(Vector3 center, float radius, Color color) {
    constexpr int kSegments = 32;
    const Vector3 axes[] = {Vector3::Right(), Vector3::Up(), Vector3::Forward()};
    for (int axis = 0; axis < 3; ++axis) {
        const auto point = [&](int segment) {
            // Each segment covers 11.25 degrees. Point 32 is at 360 degrees and closes the circle.
            const float angle = 360.0f / kSegments * segment * Maths::kDegreesToRadians;
            return center + (axes[axis] * std::cos(angle) + axes[(axis + 1) % 3] * std::sin(angle)) * radius;
        };
        for (int segment = 0; segment < kSegments; ++segment) Line(point(segment), point(segment + 1), color);
    }
}

float GizmoPen::HalfWidthAt(float distance) const {
    const float halfView = camera_.orthographic
                               ? camera_.orthographicSize
                               : distance * std::tan(camera_.fieldOfView / 2 * Maths::kDegreesToRadians);
    // An orthographic size of 5 on 1000 pixels gives 5 / 1000 * 2 = 0.01, which is one pixel, or
    // half the line. The lower limit of 1 prevents division by zero.
    return halfView / std::max(camera_.PixelSize().y, 1.0f) * kPixelsWide;
}
