/*
 * Checks that FindFreeGround returns places clear of rails and nearly clear of decorations, and no
 * place in the sea. The rails are computed here as eight rays from the middle of the map, while
 * the decorations are taken from the loaded map once the camera looks at the place.
 */
#include "tools/map/developer/FreeGround.h"

#include "engine/graphics/Renderer.h"
#include "map/geometry/Boxes.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/MapDef.h"
#include "tests/support/map/ShippedMapTest.h"

namespace Qelt::Map {
namespace {

constexpr Vector3 kMiddle{3600, 0, 3600};

/// There are eight rails from the centre of the map.
float DistanceToRails(Vector3 place) {
    float least = Distance(place, kMiddle);
    for (int rail = 0; rail < 8; ++rail) {
        const Vector3 way = Quaternion::Euler(0, 45 * rail, 0) * Vector3::Forward();
        // The limit of 0 makes each rail a ray that starts at the middle. A place 100 units from
        // the middle along a rail has a distance of 0, and one behind a ray is measured from the
        // middle.
        const float along = std::max(Dot(place - kMiddle, way), 0.0f);
        least = std::min(least, Distance(place, kMiddle + way * along));
    }
    return least;
}

class FreeGroundTest : public ShippedMapTest {
protected:
    /// The names of the visible decorations that overlap the square around a circle.
    static std::vector<std::string> DecorationsAt(Vector3 place, float radius) {
        // The square's side is twice the radius, so it also covers corners outside the circle.
        const Rect square = Utils::RectAround(place.XZ(), Vector2::One() * 2 * radius);
        std::vector<std::string> names;
        for (const auto& plant :
             Named(MapDef::MAP_LAYER_NODE_DECORATION)->GetComponentsBelow<Renderer>(Among::Active)) {
            if (Utils::BoundsToRect(plant->WorldBounds()).Overlaps(square)) names.push_back(plant->Owner().Name());
        }
        return names;
    }
};

TEST_F(FreeGroundTest, HasNoRailsAndAlmostNoDecorations) {
    LoadWorld();
    const Vector3 woods{3750, 0, 3900};
    const Vector3 besideTheRails{5158, 0, 2040};
    // The middle lies on all eight rails, so the search has to move away from this wish.
    for (const Vector3 wish : {kMiddle, woods, besideTheRails}) {
        for (const float radius : {1.5f, 3.0f}) {
            const Vector3 place = FindFreeGround(wish, radius).value();
            LookAt(place.x, place.z, 15);
            // Only active decorations are counted, so the map gets 60 frames to show those around
            // the new view.
            RunFrames(60);
            EXPECT_LE(DecorationsAt(place, radius).size(), 1u) << wish.x << " " << radius;
            EXPECT_GT(DistanceToRails(place), radius) << wish.x;
        }
    }
}

TEST_F(FreeGroundTest, IsNotFoundInTheSea) {
    LoadWorld();
    LookAt(200, 200, 100);
    RunFrames(60);
    EXPECT_FALSE(FindFreeGround({200, 0, 200}, 3));
}

}  // namespace
}  // namespace Qelt::Map
