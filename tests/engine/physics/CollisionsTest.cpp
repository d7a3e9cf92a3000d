/*
 * Sends rays and spheres at box, capsule and mesh colliders built from JSON and compares hits,
 * normals and closest points with values worked out by hand. Most rays start at x = -10 and run
 * along the x axis, so the distance of a hit is 10 plus the x of the surface. Queries are made
 * right after a change, without a frame in between, since they must see the current placement,
 * layer and shape. Trigger events are the exception: they come from running frames and follow game
 * time.
 */
#include "engine/physics/Collisions.h"

#include "engine/graphics/Primitives.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/physics/MeshCollider.h"
#include "engine/ui/UiRect.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;

class CollisionsTest : public EngineTest {
protected:
    static Ref<Collider> Add(std::string_view json) {
        const Ref<Collider> collider = Build(json)->GetComponent<Collider>();
        // The JSON gives a MeshCollider no mesh, so it gets the cube here; the other kinds have
        // their shape from their fields.
        if (const auto surface = collider.As<MeshCollider>())
            surface->mesh = Primitives::MeshOf(Primitives::Shape::Cube);
        return collider;
    }

    // Lists the names in the order in which AllHits returns the hits, which lets tests check the
    // sorting by distance as well.
    static std::vector<std::string> NamesAlong(const Ray& ray, float length, int mask = Collisions::kAllLayers) {
        std::vector<std::string> names;
        for (const RayHit& hit : Collisions::AllHits(ray, length, mask)) names.push_back(hit.object->Name());
        return names;
    }

    static constexpr Ray kAlongX{{-10, 0, 0}, Vector3::Right()};
};

TEST_F(CollisionsTest, RaysHitTheSurfaceOfTransformedColliders) {
    // Each number is the x at which the ray meets the shape. The first box spans 1 - 4 / 2 = -1 to
    // 3. The second is turned so that its z scale of -3 lies along x, which gives -1.5 despite the
    // sign. The upright capsule takes the larger of its two sideways scales, 0.3 * 2 = 0.6, and
    // the mesh starts at 2 - 6 / 2 = -1.
    const std::pair<const char*, float> cases[] = {
        {R"({"components": {"BoxCollider": {"center": [1, 0, 0], "size": [4, 1, 1]}}})", -1},
        {R"({"rotation": [0, 90, 0], "scale": [1, 1, -3], "components": {"BoxCollider": {}}})", -1.5f},
        {R"({"scale": [1, 1, 2], "components": {"CapsuleCollider": {"radius": 0.3, "height": 3}}})", -0.6f},
        {R"({"rotation": [0, 0, 90], "components": {"CapsuleCollider": {"height": 3}}})", -1.5f},
        {R"({"position": [2, 0.1, 0], "scale": [6, 1, 1], "components": {"MeshCollider": {}}})", -1},
    };
    for (const auto& [json, surface] : cases) {
        SCOPED_TRACE(json);
        const Ref<Collider> collider = Add(json);
        const std::optional<RayHit> hit = Collisions::NearestHit(kAlongX);
        ASSERT_TRUE(hit);
        EXPECT_NEAR(hit->distance, 10 + surface, 0.01f);
        EXPECT_LT(Angle(hit->normal, Vector3::Left()), 3);
        EXPECT_NEAR(collider->WorldBounds().Min().x, surface, 0.001f);
        EXPECT_LT(Distance(collider->ClosestPoint(kAlongX.origin), {surface, 0, 0}), 0.01f);
        // The ray ends 0.1 before the surface, and the next one passes above every shape.
        EXPECT_FALSE(Collisions::NearestHit(kAlongX, 9.9f + surface));
        EXPECT_FALSE(Collisions::NearestHit({{-10, 5, 0}, Vector3::Right()}));

        Ref<Collider> found[1];
        // The centre is 2 in front of the surface, so radius 1.95 just misses and 2.05 just
        // touches.
        EXPECT_EQ(Collisions::TouchingSphere({surface - 2, 0, 0}, 1.95f, found), 0);
        EXPECT_EQ(Collisions::TouchingSphere({surface - 2, 0, 0}, 2.05f, found), 1);
        // A collider left behind would be found by the queries of the next case.
        DestroyNow(collider);
    }
}

TEST_F(CollisionsTest, RaysFromInsideHitOnlyMeshes) {
    const auto box = Add(R"({"name": "Box", "components": {"BoxCollider": {}}})");
    const auto capsule = Add(R"({"name": "Capsule", "components": {"CapsuleCollider": {}}})");
    const auto surface = Add(R"({"name": "Mesh", "components": {"MeshCollider": {}}})");
    // Inside all three shapes. Box and capsule are solid, so the closest point is the point
    // itself; a mesh is only a surface, whose nearest face here is x = 0.5.
    const Vector3 inside{0.2f, 0.1f, 0};
    EXPECT_THAT(NamesAlong({inside, Vector3::Right()}, 5), ElementsAre("Mesh"));
    EXPECT_EQ(box->ClosestPoint(inside), inside);
    EXPECT_EQ(capsule->ClosestPoint(inside), inside);
    EXPECT_LT(Distance(surface->ClosestPoint(inside), {0.5f, 0.1f, 0}), 0.001f);
}

TEST_F(CollisionsTest, RaysDetectChangesOfTheSameFrame) {
    const auto far = Add(R"({"name": "Far", "layer": 19, "position": [3, 0, 0], "components": {"MeshCollider": {}}})");
    const auto near = Add(R"({"name": "Near", "layer": 19, "components": {"BoxCollider": {}}})");
    EXPECT_THAT(NamesAlong(kAlongX, 500, 1 << 19), ElementsAre("Near", "Far"));
    // Its front face moves from 2.5 to -3.5 and so comes before that of the other box at -0.5.
    far->Owner().SetPosition({-3, 0, 0});
    EXPECT_THAT(NamesAlong(kAlongX, 500, 1 << 19), ElementsAre("Far", "Near"));
    far->Owner().SetLayer(0);
    EXPECT_THAT(NamesAlong(kAlongX, 500, 1 << 19), ElementsAre("Near"));
    near->SetEnabled(false);
    EXPECT_THAT(NamesAlong(kAlongX, 500), ElementsAre("Far"));
    // A collider whose mesh is destroyed stays enabled but has nothing left to hit.
    DestroyNow(far.As<MeshCollider>()->mesh);
    EXPECT_THAT(NamesAlong(kAlongX, 500), ElementsAre());
}

TEST_F(CollisionsTest, HitsContainTheSurfaceNormal) {
    // Turned by 60 degrees, the top of the slab faces the ray. Half its thickness, 0.5 / sin 60,
    // puts the hit at x = -0.58, so the segment ending at -1 falls short.
    Add(R"({"rotation": [0, 0, 60], "scale": [10, 1, 10], "components": {"MeshCollider": {}}})");
    const std::optional<RayHit> hit = Collisions::FirstHitBetween({-5, 0, 0}, {5, 0, 0});
    ASSERT_TRUE(hit);
    EXPECT_NEAR(Angle(hit->normal, Vector3::Up()), 60, 0.1f);
    EXPECT_FALSE(Collisions::FirstHitBetween({-5, 0, 0}, {-1, 0, 0}));
}

TEST_F(CollisionsTest, TheHitOfARayIsOnTheSurfaceInEveryRotation) {
    const auto any = [](float most) {
        return Vector3{Random::Range(-most, most), Random::Range(-most, most), Random::Range(-most, most)};
    };
    for (const char* json : {R"({"components": {"MeshCollider": {}}})", R"({"components": {"CapsuleCollider": {}}})"}) {
        const Ref<Collider> collider = Add(json);
        for (int round = 0; round < 2000; ++round) {
            collider->Owner().SetRotation(Quaternion::Euler(any(180)));
            const std::optional<RayHit> hit = Collisions::FirstHitBetween(any(1).Normalized() * 5, any(0.5f));
            // The target lies anywhere in a cube of side 1 and can be outside the turned shape, so
            // some segments miss.
            if (!hit) continue;
            ASSERT_LT(Distance(collider->ClosestPoint(hit->point), hit->point), 0.002f) << json << round;
        }
        DestroyNow(collider);
    }
}

TEST_F(CollisionsTest, BoxesOfUiObjectsFollowTheirRect) {
    const auto area =
        Add(R"({"components": {"UiRect": {"pivot": [0, 0], "size": [100, 50]}, "BoxCollider": {"fitsRect": true}}})");
    // With its pivot in the corner the rect spans 0 to 100 in x, and the ray passes at 150.
    // Widening it to 200 must reach the box without a frame.
    const Ray finger{{150, 20, -100}, Vector3::Forward()};
    EXPECT_FALSE(Collisions::NearestHit(finger));
    area->Owner().GetComponent<UiRect>()->SetSize(0, 200);
    EXPECT_TRUE(Collisions::NearestHit(finger));
}

TEST_F(CollisionsTest, SphereQueriesFillAtMostTheBuffer) {
    for (int count = 0; count < 3; ++count) Add(R"({"components": {"BoxCollider": {}}})");
    Ref<Collider> found[2];
    // Three boxes touch the sphere, but the result counts the entries written, never more than the
    // buffer holds.
    EXPECT_EQ(Collisions::TouchingSphere({}, 20, found), 2);
    EXPECT_EQ(Collisions::TouchingSphere({}, 20, found, 1 << 12), 0);
}

TEST_F(CollisionsTest, TriggersRaiseEnterStayAndLeaveEventsInGameTime) {
    const auto trigger = Add(R"({"components": {"CapsuleCollider": {"isTrigger": true}}})");
    // The corner of the box nearest to the capsule's axis is at (0.4, 0.4), a distance of 0.57.
    // That is within the capsule's bounds but outside its round side.
    const auto visitor = Add(R"({"position": [0.9, 0, 0.9], "components": {"BoxCollider": {}}})");
    std::string told;
    trigger->entered.Add([&](Ref<Collider> other) { told += other == visitor ? "enter " : "stranger "; });
    trigger->stayed.Add([&](Ref<Collider>) { told += "stay "; });
    trigger->left.Add([&](Ref<Collider>) { told += "leave "; });
    RunFrames(2);
    EXPECT_EQ(told, "") << "only their bounds overlap";

    visitor->Owner().SetPosition({0.9f, 0, 0});
    RunFrames(2);
    // Frames without game time raise no events, so "stay" is heard just once.
    Time::SetScale(0);
    RunFrames(2);
    Time::SetScale(1);
    visitor->SetEnabled(false);
    RunFrames(2);
    visitor->SetEnabled(true);
    // Runs after the first listener and destroys the trigger during its own event; neither "stay"
    // nor "leave" may follow.
    trigger->entered.Add([&](Ref<Collider>) { DestroyNow(trigger); });
    RunFrames(2);
    EXPECT_EQ(told, "enter stay leave enter ");
    EXPECT_THAT(log.Errors(), ElementsAre());
}

}  // namespace
