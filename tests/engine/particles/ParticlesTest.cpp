/*
 * Builds particle emitters, trails, ribbons and billboards from JSON fields, lets frames pass and
 * then compares single pixels or particle counts. Add places each object at (32, 32), so expected
 * pixels are offsets from there, with y pointing up. A frame lasts 1/60 of a second, which turns
 * frame counts into distances and ages. PixelAt shows the state at the time of its call, so a test
 * may move an object and look at it without running another frame.
 */
#include "engine/particles/Particles.h"

#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/particles/Billboard.h"
#include "engine/particles/Ribbon.h"
#include "engine/particles/Trail.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "tests/support/DrawingTest.h"

namespace {

class ParticlesTest : public DrawingTest {
protected:
    /// Adds the component in the centre of the screen.
    template <class T>
    static Ref<T> Add(const std::string& type, const std::string& fields, Ref<SceneObject> parent = {}) {
        const auto object = Build(R"({"name": "It", "components": {")" + type + "\": {" + fields + "}}}", parent);
        object->SetPosition({32, 32});
        return object->GetComponent<T>();
    }
    static Ref<Particles> Emitter(const std::string& fields, Ref<SceneObject> parent = {}) {
        return Add<Particles>("Particles", fields, parent);
    }
};

// The particle appears in the first of the 61 frames and then flies for one second. With drag 2 a
// speed of 40 covers 40 / 2 * (1 - e^-2) = 17.3 units, hence 32 - 17.3, about 15. Gravity 40 pulls
// it down by 40 / 2 = 20, and a radius of 10 adds to the 10 units flown.
TEST_F(ParticlesTest, FieldsDetermineAParticlesFlight) {
    const std::pair<const char*, Vector2> cases[] = {
        {R"("speed": 20, "direction": 0)", {52, 32}},
        {R"("speed": 40, "drag": 2, "direction": 180)", {15, 32}},
        {R"("gravity": 40)", {32, 12}},
        {R"("radius": 10, "speed": 10)", {32, 52}},
    };
    for (const auto& [fields, place] : cases) {
        const auto particles = Emitter(std::string(fields) + R"(, "burst": 1, "spread": 0, "size": 4, "lifetime": 2)");
        RunFrames(61);
        EXPECT_THAT(PixelAt(int(place.x), int(place.y)), LooksLike(kWhite)) << fields;
        EXPECT_THAT(PixelAt(32, 32), LooksLike(kBlack)) << fields;
        // The next case expects black at the centre and must not see this emitter.
        DestroyNow(&particles->Owner());
    }
}

TEST_F(ParticlesTest, BurstsStartAfterTheDelayAndRestartWhenEnabled) {
    // The burst of 9 is cut to the 5 that maxCount allows. They are born at 0.5 s and the last
    // dies by 1.1 s, so at 1.2 s nothing plays any more.
    const auto particles = Emitter(R"("burst": 9, "maxCount": 5, "delay": 0.5, "lifetime": [0.4, 0.6])");
    RunSeconds(0.4);
    EXPECT_EQ(particles->Count(), 0);
    RunSeconds(0.2);
    EXPECT_EQ(particles->Count(), 5);
    RunSeconds(0.6);
    EXPECT_FALSE(particles->IsPlaying());

    particles->Owner().SetActive(false);
    particles->Owner().SetActive(true);
    // The delay counts anew: the particles are 0.1 s old here, younger than the shortest lifetime.
    RunSeconds(0.6);
    EXPECT_EQ(particles->Count(), 5);
}

TEST_F(ParticlesTest, StreamsKeepTheirRateUntilTheDurationIsOver) {
    // 100 per second for 0.5 s makes 50 particles. None has reached the age of 1 s after 0.9 s,
    // and the last is gone by 1.5 s.
    const auto particles = Emitter(R"("rate": 100, "duration": 0.5, "lifetime": 1)");
    RunSeconds(0.9);
    EXPECT_EQ(particles->Count(), 50);
    RunSeconds(0.7);
    EXPECT_FALSE(particles->IsPlaying());
    // Such a rate asks for more particles per frame than an integer can hold, so the number must
    // be limited before it is converted.
    const auto flood = Emitter(R"("rate": 1e30)");
    RunFrames(2);
    EXPECT_EQ(flood->Count(), flood->maxCount);
}

TEST_F(ParticlesTest, PlayAffectsChildrenButStopAndClearDoNot) {
    // Without playWhenEnabled both emitters stay empty until Play, which reaches the child through
    // its parent.
    const std::string fields = R"("burst": 2, "playWhenEnabled": false)";
    const auto parent = Emitter(fields);
    const auto child = Emitter(fields, parent->Owner());
    RunFrame();
    EXPECT_EQ(child->Count(), 0);
    parent->Play();
    RunFrame();
    parent->Stop();
    parent->Clear();
    EXPECT_EQ(parent->Count(), 0);
    EXPECT_EQ(child->Count(), 2);
}

TEST_F(ParticlesTest, ParticlesScaleWithTheirObjectAndOptionallyFollowIt) {
    const auto following = Emitter(R"("burst": 1, "size": 2, "colors": ["#FF0000"])");
    const auto left = Emitter(R"("burst": 1, "size": 2, "follows": false)");
    RunFrame();
    // Scaled by 5, the red particle of size 2 spans 5 to 15 around its new place and covers (13,
    // 13); unscaled it would end at 11. The white one stays at (32, 32) although its object moves
    // too.
    following->Owner().SetLocalScale(Vector3::One() * 5);
    for (const auto& each : {following, left}) each->Owner().SetPosition({10, 10});
    EXPECT_THAT(PixelAt(13, 13), LooksLike(kRed));
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kWhite));
}

TEST_F(ParticlesTest, ParticlesPauseWithTheGameAndDoNotUseItsRandomNumbers) {
    int drawn = 0;
    // Counts each number drawn from the game's generator; emitting, moving and drawing particles
    // with random ranges must leave it at 0.
    Random::SetSource([&drawn] { return static_cast<uint32_t>(++drawn); });
    const std::string fields = R"("burst": 3, "speed": [5, 9], "lifetime": [0.2, 0.3])";
    const auto scaled = Emitter(fields);
    const auto unscaled = Emitter(fields + R"(, "unscaled": true)");
    RunFrame();
    PixelAt(0, 0);
    Time::SetScale(0);
    RunSeconds(1);
    EXPECT_EQ(scaled->Count(), 3);
    EXPECT_EQ(unscaled->Count(), 0);
    EXPECT_EQ(drawn, 0);
}

TEST_F(ParticlesTest, InACanvasParticlesAreDrawnAfterItFadedAndClipped) {
    const auto canvas = [](int order, const std::string& more) {
        return Build(R"({"name": "Panel", "layer": 5, "components": {"Canvas": {"sortingOrder": )" +
                     std::to_string(order) + "}, " + more + "}}");
    };
    const auto panel = canvas(100, R"("Image": {"color": "#000000"}, "CanvasGroup": {})");
    const auto window =
        Build(R"({"name": "Window", "components": {"UiRect": {"size": [20, 20]}, "RectMask": {}}})", panel);
    const auto particles = Emitter(R"("burst": 1, "size": 40)", window);
    // The camera sees layer 5 alone. The particles still appear, because inside a canvas its layer
    // counts and not that of their own object.
    particles->Owner().SetLayer(9);
    camera->layerMask = 1 << 5;
    RunFrame();
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kWhite));
    // The particle reaches to 52, but the mask of 20 by 20 ends at 42.
    EXPECT_THAT(PixelAt(46, 32), LooksLike(kBlack));

    // An empty entry among the further materials must not keep the particles from being drawn.
    particles->SetMoreMaterials({nullptr});
    RunFrame();
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kWhite));
    particles->SetMoreMaterials({});

    panel->GetComponent<CanvasGroup>()->SetAlpha(0.5f);
    RunFrame();
    EXPECT_THAT(PixelAt(32, 32), LooksLike(Color32{128, 128, 128}));

    canvas(101, R"("Image": {"color": "#0000FF"})");
    RunFrame();
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kBlue));
}

TEST_F(ParticlesTest, TrailsShowTheLastSecondsOfMovement) {
    const auto trail = Add<Trail>("Trail", R"("seconds": 0.25, "width": 4)");
    for (int x = 0; x <= 40; ++x) {
        // One pixel per frame is 60 per second, so 0.25 s leave a trail of 15 pixels, from 25 to
        // 40. Its width of 4 ends at y = 12.
        trail->Owner().SetPosition({float(x), 10});
        RunFrame();
    }
    EXPECT_THAT(PixelAt(27, 10), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(23, 10), LooksLike(kBlack));
    EXPECT_THAT(PixelAt(30, 13), LooksLike(kBlack));
    RunSeconds(0.3);
    EXPECT_THAT(PixelAt(39, 10), LooksLike(kBlack));

    trail->SetEnabled(false);
    // Moved while disabled, the trail must start afresh; otherwise a streak from 40 to 10 would
    // cross x = 25.
    trail->Owner().SetPosition({10, 10});
    trail->SetEnabled(true);
    RunFrame();
    EXPECT_THAT(PixelAt(25, 10), LooksLike(kBlack));
}

TEST_F(ParticlesTest, RibbonsHaveTheirFullWidthFromEverySide) {
    Add<Ribbon>("Ribbon",
                R"("points": [[-20, 0, 0], [20, 0, 0]], "width": 10, "color": "#FF0000", "endColor": "#0000FF")");
    camera->anchoredAtCorner = false;
    for (const float pitch : {0.0f, 45.0f, 90.0f}) {
        camera->Owner().SetEulerAngles({pitch, 0, 0});
        // Keeps the camera aimed at the origin while it tilts around the ribbon's long axis. A
        // flat strip would be seen edge-on at one of these angles, so the ribbon has to turn its
        // width towards the camera.
        camera->Owner().SetPosition(camera->Owner().Forward() * -50);
        EXPECT_GT(PixelAt(13, 36).r, 230) << pitch;
        EXPECT_GT(PixelAt(50, 28).b, 230) << pitch;
        EXPECT_THAT(PixelAt(32, 38), LooksLike(kBlack)) << pitch;
    }
}

TEST_F(ParticlesTest, BillboardsPointAlongTheirObjectsForwardAxis) {
    const auto arrow = Add<Billboard>("Billboard", R"("size": 40, "pointsForward": true)");
    arrow->sprite = Sprite::Create(Texture::Create("arrow", Picture(8, 1, kWhite)));
    // Only the direction on the screen counts, here the diagonal. A picture really lying along
    // this axis would shrink to 43 % and end about 8.5 pixels from the centre, while (43, 43) is
    // about 16 away.
    arrow->Owner().SetForward({1, 1, 3});
    EXPECT_THAT(PixelAt(43, 43), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(46, 32), LooksLike(kBlack));
}

}  // namespace
