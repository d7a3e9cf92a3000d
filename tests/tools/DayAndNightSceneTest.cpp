/*
 * Checks the day and night scene by comparing the colours of fixed world points between
 * screenshots. Seen projects such a point through the current main camera, so a picture has to be
 * examined while the camera still stands as it did when the picture was taken. RunTenths moves the
 * time on in steps of a tenth of a second, and After combines a tap, such a wait and a screenshot.
 */
#include <algorithm>
#include <set>

#include "engine/graphics/MeshRenderer.h"
#include "engine/loop/Time.h"
#include "engine/particles/Particles.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "rendering/night/NightKinds.h"
#include "tests/support/PanelTest.h"

namespace {

/// Runs the scene in this process. Pixels are selected by the world position that they show.
class DayAndNightSceneTest : public PanelTest {
protected:
    static constexpr Vector3 kLawn{0.36f, 0, -5.05f};
    static constexpr Vector3 kOpenSea{0, 0, 12};
    static constexpr Vector3 kHallRoof{0.3f, 1.5f, 2.1f};
    static constexpr Vector3 kBesideLantern{-0.85f, 0, -3.9f};
    static constexpr Vector3 kStatueChest{-0.05f, 0.75f, -0.14f};

    DayAndNightSceneTest() {
        Build(R"({"name": "Sounds", "components": {"AudioManager": {}}})");
        EXPECT_TRUE(Scenes::Load("DayAndNight", SceneMode::Additive));
        RunTenths(3);
    }

    static Color32 Seen(const Picture& picture, Vector3 point) {
        const Vector3 pixel = Camera::Main()->WorldToScreen(point);
        // Screen heights count from the bottom but picture rows from the top. In a picture 100
        // pixels high, height 0 is row 99 and height 99 is row 0.
        return picture.At(static_cast<int>(pixel.x), picture.Height() - 1 - static_cast<int>(pixel.y));
    }
    static Color32 Times(Color32 pixel, Color factor) { return (pixel.ToColor() * factor).ToColor32(); }
    static int Brightness(Color32 pixel) { return pixel.r + pixel.g + pixel.b; }

    // Every window has a NightMesh at all times, so a window counts as burning only while its
    // renderer is enabled.
    static int BurningWindows() {
        return static_cast<int>(std::ranges::count_if(
            Scenes::Find("Hamlet")->GetComponentsBelow<Qelt::Light::NightMesh>(Among::All),
            [](const auto& window) { return window->Owner().template GetComponent<MeshRenderer>()->Enabled(); }));
    }
    // Gives an empty reference while there are no fireflies, which the tests use to check that
    // they are gone.
    static Ref<Particles> Fireflies() {
        return Scenes::Find("WoodFireflies")->GetComponentBelow<Particles>(Among::All);
    }

    /// Uses long frames, because each one draws the shadows.
    void RunTenths(int count) {
        for (int tenth = 0; tenth < count; ++tenth) {
            // RunFrame adds the usual frame time itself, so only the rest of the tenth is added
            // here.
            clock.Advance(0.1 - kFrameSeconds);
            RunFrame();
        }
    }
    Picture After(std::string_view tab, int tenths) {
        Tap(Scenes::Find(tab));
        RunTenths(tenths);
        return Graphics::ReadScreen();
    }
};

TEST_F(DayAndNightSceneTest, TheNightColourChangesGroundAndSoldierButNotThePage) {
    const Vector3 soldier = Scenes::Find("Anim")->Position();
    const Picture white = Graphics::ReadScreen();
    const Color tint{0.5f, 0.25f, 0.75f};
    Material::Globals().SetColor("_NightColor", tint);
    const Picture tinted = Graphics::ReadScreen();

    // The white picture times the tint must give the tinted one: a red of 200 becomes 100 and a
    // green of 200 becomes 50. The hall's roof and the card of the page must stay exactly equal.
    EXPECT_THAT(Seen(tinted, kLawn), LooksLike(Times(Seen(white, kLawn), tint)));
    EXPECT_THAT(Seen(tinted, soldier), LooksLike(Times(Seen(white, soldier), tint)));
    EXPECT_EQ(Seen(tinted, kHallRoof), Seen(white, kHallRoof));
    const PixelRect card{30, 490, 300, 120};
    EXPECT_TRUE(tinted.Cut(card) == white.Cut(card));
}

TEST_F(DayAndNightSceneTest, TheLampsAreLitOneByOneAtNightAndAllOffAfterwards) {
    const Vector3 window = Scenes::Find("Hall/Window4")->PointToWorld({0, 0.1f, -0.02f});
    const Picture day = Graphics::ReadScreen();
    // After 1.4 seconds it is already darker, but no lamp may burn yet.
    const Picture dusk = After("Hours/Night", 14);
    EXPECT_EQ(BurningWindows(), 0);
    EXPECT_FALSE(Fireflies());

    // Collects the different numbers of burning windows over the next 2 seconds. Lamps that all
    // came on together would give only two numbers, 0 and the total, so more than five prove a
    // gradual start.
    std::set<int> counts;
    for (int tenth = 0; tenth < 20; ++tenth) {
        RunTenths(1);
        counts.insert(BurningWindows());
    }
    EXPECT_GT(counts.size(), 5u);
    const Picture night = Graphics::ReadScreen();
    for (const Vector3 point : {kLawn, kOpenSea, kHallRoof}) {
        // Brightness is the sum of three channels, at most 765, and it must fall by more than 20
        // in each half of the change.
        EXPECT_LT(Brightness(Seen(dusk, point)), Brightness(Seen(day, point)) - 20);
        EXPECT_LT(Brightness(Seen(night, point)), Brightness(Seen(dusk, point)) - 20);
    }
    EXPECT_GT(Seen(night, window).r, Seen(day, window).r + 60);
    EXPECT_GT(Seen(night, kBesideLantern).r, Seen(night, kLawn).r + 60);
    EXPECT_GT(Fireflies()->Count(), 0);

    // The 3.5 seconds are enough to undo the whole night, so every point must look as it did at
    // first.
    const Picture morning = After("Hours/Day", 35);
    for (const Vector3 point : {kLawn, kOpenSea, kHallRoof, kBesideLantern, window})
        EXPECT_THAT(Seen(morning, point), LooksLike(Seen(day, point)));
    EXPECT_EQ(BurningWindows(), 0);
    EXPECT_FALSE(Fireflies());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(DayAndNightSceneTest, TheLinkedLightsColourOnlyTheStatueFromTheirSide) {
    Scenes::Find("Sentry")->SetActive(false);
    After("Hours/Night", 35);
    // With the time stopped, the pictures below differ only by the lights and not by any motion.
    // The clock of the frames still advances.
    Time::SetScale(0);
    const Ref<SceneObject> red = Scenes::Find("Wisps/Red");
    // The light first shines on the side that the camera sees. Turned to 180 degrees below, it
    // must leave the visible chest as if unlit.
    red->SetEulerAngles({20, 30, 0});
    const Picture unlit = After("Lights/No light", 1);
    const Picture lit = After("Lights/One light", 1);
    red->SetEulerAngles({-40, 180, 0});
    RunFrame();
    const Picture litFromBehind = Graphics::ReadScreen();

    EXPECT_GT(Seen(lit, kStatueChest).r, Seen(unlit, kStatueChest).r + 60);
    // Red must rise by more than 60 but blue by less, so the light is coloured and not just
    // bright.
    EXPECT_LT(Seen(lit, kStatueChest).b, Seen(unlit, kStatueChest).b + 60);
    EXPECT_THAT(Seen(litFromBehind, kStatueChest), LooksLike(Seen(unlit, kStatueChest)));
    for (const Vector3 point : {kOpenSea, kHallRoof}) EXPECT_EQ(Seen(lit, point), Seen(unlit, point));
}

TEST_F(DayAndNightSceneTest, ItsCameraKeepsItsWidthOnANarrowScreenAndRestoresTheGamesCamera) {
    const auto across = [] { return Camera::Main()->WorldToViewport({4, 0, 0}).x; };
    const float onUsualScreen = across();
    Screen::SetNativeSize(360, 800);
    // The camera adapts to the new size during a frame, so one must run before measuring.
    RunFrame();
    EXPECT_NEAR(across(), onUsualScreen, 0.001);

    EXPECT_FALSE(mainCamera->Enabled());
    // Destroying the scene's camera must make the game's camera the main one again, although it
    // was disabled until now.
    DestroyNow(&Camera::Main()->Owner());
    EXPECT_EQ(Camera::Main(), mainCamera);
}

}  // namespace
