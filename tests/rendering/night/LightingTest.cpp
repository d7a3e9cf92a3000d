/*
 * Checks the blending from day to night lighting and the global night colour derived from it. The
 * manager receives the start and end values and hands the blend to the updater, which advances it
 * frame by frame and writes ambient light, sun, night colour and camera background. The expected
 * colours fit ambient light plus three quarters of the sun's colour times its intensity; the
 * background is that sum times the camera's base colour. The last test draws with the night
 * shaders and therefore uses a fixture without a sun that sets the colour.
 */
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/Material.h"
#include "rendering/night/LightingMgr.h"
#include "rendering/night/LightingUpdater.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

using Qelt::Light::LightingMgr;
using Qelt::Light::LightingUpdater;

class LightingTest : public EngineTest {
protected:
    static constexpr Color kDayAmbient{0.6f, 0.6f, 0.6f};
    static constexpr Color kNightAmbient{0.2f, 0.2f, 0.4f};

    // The interval is the length of the blend in seconds, and passed is the part of it that is
    // already over at the start.
    static void BlendToNight(float interval, float passed = 0) {
        LightingMgr::GetInstance().UpdateLighting(kDayAmbient, Color::White(), 0.8f, kNightAmbient, Color::Blue(), 0.4f,
                                                  interval, passed);
    }
    static Color32 NightColor() { return Material::Globals().GetColor("_NightColor").ToColor32(); }
    static auto Nearly(Color color) { return LooksLike(color.ToColor32()); }

    // Describes the state after a finished blend. The blue of the night colour is 0.4 + 0.75 * 0.4
    // = 0.7, and the updater's own time must be back at zero for the next blend.
    void ExpectNight() {
        EXPECT_THAT(AmbientLight::Current().ToColor32(), Nearly(kNightAmbient));
        EXPECT_EQ(sun->color, Color::Blue());
        EXPECT_FLOAT_EQ(sun->intensity, 0.4f);
        EXPECT_THAT(NightColor(), Nearly({0.2f, 0.2f, 0.7f}));
        EXPECT_FALSE(updater->IsLightUpdating);
        EXPECT_EQ(updater->m_TimeDelta, 0);
    }
    /// Runs frames of 0.25 seconds.
    void RunQuarters(int count) {
        for (int quarter = 0; quarter < count; ++quarter) {
            // The frame itself accounts for the remaining kFrameSeconds, so that each round takes
            // 0.25 seconds in total.
            clock.Advance(0.25 - kFrameSeconds);
            RunFrame();
        }
    }

    Ref<Camera> camera =
        Build(R"({"name": "Camera", "tag": "MainCamera", "components": {"Camera": {}}})")->GetComponent<Camera>();
    Ref<Light> sun = Build(R"({"name": "Sun", "components": {
        "Light": {"color": "#FF0000", "intensity": 0.4}, "AmbientLight": {"color": "#333333"},
        "LightingSetting": {"mDefaultNightColor": "#00FF00"},
        "LightingUpdater": {"m_DirectionLight": ".", "m_CameraFillBaseColor": "#80FF00"}}})")
                         ->GetComponent<Light>();
    // Members are initialised in the order of their declaration, so this one must stay below the
    // sun whose owner it reads.
    Ref<LightingUpdater> updater = sun->Owner().GetComponent<LightingUpdater>();
};

TEST_F(LightingTest, TheDefaultColourIsReplacedInTheFirstFrame) {
    EXPECT_THAT(NightColor(), Nearly(Color::Green()));
    RunFrame();
    // Ambient light 0.2 plus 0.75 * 0.4 of pure red gives 0.5, 0.2, 0.2. Multiplied by the
    // camera's base colour of about 0.5, 1, 0, this becomes the background below.
    EXPECT_THAT(NightColor(), Nearly({0.5f, 0.2f, 0.2f}));
    EXPECT_THAT(camera->background.ToColor32(), Nearly({0.25f, 0.2f, 0}));
}

TEST_F(LightingTest, BlendsStartImmediatelyAndEndWhenTheirTimeIsOver) {
    RunFrame();
    // Slightly less than two seconds, so that the blend is still running after seven quarters
    // (1.75) and surely over after eight (2.0).
    BlendToNight(1.99f);
    EXPECT_EQ(AmbientLight::Current(), kDayAmbient);
    EXPECT_EQ(sun->intensity, 0.8f);

    RunQuarters(4);
    EXPECT_THAT(AmbientLight::Current().ToColor32(), Nearly({0.4f, 0.4f, 0.5f}));
    // Halfway the sun is {0.5, 0.5, 1} with intensity 0.6. Red is 0.4 + 0.75 * 0.6 * 0.5 = 0.625
    // and blue is 0.5 + 0.75 * 0.6 = 0.95.
    EXPECT_THAT(NightColor(), Nearly({0.625f, 0.625f, 0.95f}));
    EXPECT_THAT(camera->background.ToColor32(), Nearly({0.3125f, 0.625f, 0}));
    RunQuarters(3);
    EXPECT_TRUE(updater->IsLightUpdating);
    RunQuarters(1);
    ExpectNight();
}

TEST_F(LightingTest, ANewBlendReplacesTheOldOneAndAnOverdueOneEndsAtItsFirstStep) {
    BlendToNight(2);
    RunQuarters(4);
    // Five of two seconds have passed, yet the start values are applied first; the end is reached
    // in the next frame.
    BlendToNight(2, /*passed=*/5);
    EXPECT_EQ(AmbientLight::Current(), kDayAmbient);
    RunFrame();
    ExpectNight();
}

TEST_F(LightingTest, BlendsWithoutDurationApplyTheTargetImmediately) {
    for (const float interval : {0.0f, -1.0f}) {
        // A blend is already running, so the one without duration must also stop it, and must do
        // so before another frame.
        BlendToNight(2);
        RunFrame();
        BlendToNight(interval);
        ExpectNight();
    }
}

TEST_F(LightingTest, TheFadeAlphaIsPublishedImmediatelyButChangesTheBackgroundLater) {
    BlendToNight(0);
    const Color background = camera->background;
    LightingUpdater::SetFadeAlpha(0.5f);
    EXPECT_THAT(NightColor(), Nearly({0.2f, 0.2f, 0.7f, 0.5f}));
    EXPECT_EQ(camera->background, background);
    // Recomputing the colour from the lights must keep the alpha set before.
    updater->UpdateNightColor();
    EXPECT_THAT(NightColor(), Nearly({0.2f, 0.2f, 0.7f, 0.5f}));
}

TEST_F(LightingTest, BlendsContinueAfterStepsWithoutLight) {
    RunFrame();
    BlendToNight(1);
    updater->m_DirectionLight = {};
    RunFrames(2);
    // Each step without a light logs one error but does not abandon the blend, which ends normally
    // once the light is back.
    EXPECT_EQ(log.Texts(LogLevel::Error).size(), 2u);
    updater->m_DirectionLight = sun;
    RunSeconds(1);
    ExpectNight();
}

TEST_F(LightingTest, BlendsWithoutAnUpdaterLogAnError) {
    DestroyNow(updater);
    BlendToNight(1);
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("no LightingUpdater")));
    EXPECT_EQ(sun->color, Color::Red());
}

using NightShadersTest = DrawingTest;

TEST_F(NightShadersTest, NightShadersDrawDaylightUntilAColourIsSetAndOnlySpritesFade) {
    OpenShippedBundles();
    AddPatch({0, 0, 10, 10}, kWhite)->SetSharedMaterial(Material::Create(Shader::Find("Night/Ground")));
    AddPatch({10, 0, 10, 10}, kWhite)->SetSharedMaterial(Material::Create(Shader::Find("Night/Sprite")));
    EXPECT_THAT(PixelAt(5, 5), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(15, 5), LooksLike(kWhite));

    Build(R"({"name": "Night", "components": {"LightingSetting": {"mDefaultNightColor": "#0000FF80"}}})");
    EXPECT_THAT(PixelAt(5, 5), LooksLike(kBlue));
    // The alpha 0x80 dims the sprite's blue to 128, while the ground ignores it and stays fully
    // blue.
    EXPECT_THAT(PixelAt(15, 5), LooksLike((Color32{0, 0, 128})));
}

}  // namespace
