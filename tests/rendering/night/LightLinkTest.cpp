/*
 * Checks how a component publishes up to four lights as global shader arrays, together with their
 * number and a keyword. The tests change the component's light list or the lights themselves, run
 * frames and read the values back from the global material. As those globals are shared by all
 * links, several tests look at what remains when one link is disabled or destroyed while another
 * is alive.
 */
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/Material.h"
#include "rendering/night/LightConnectPBRShader.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;

class LightLinkTest : public EngineTest {
protected:
    static constexpr Vector4 kNone{};
    // The published direction points against the light's own: a light shining along +z gives z =
    // -1. The w of 1 distinguishes a used entry from an empty one.
    static constexpr Vector4 kFromBehind{0, 0, -1, 1};

    /// The light shines along z.
    static Ref<Light> AddLight(float intensity) {
        const Ref<Light> light = SceneObject::Create("Light")->AddComponent<Light>();
        light->color = {1, 0.5f, 0.25f, 0.75f};
        light->intensity = intensity;
        return light;
    }
    // The list is exchanged while the component is disabled, so that enabling it starts with the
    // new lights. Two frames are run so that a warning repeated in each frame would appear twice
    // in the log.
    void Link(std::vector<Ref<Light>> lights) {
        link->SetEnabled(false);
        link->lights = std::move(lights);
        link->SetEnabled(true);
        RunFrames(2);
    }
    // Each intensity is stored in the x of a four-component entry. The array must have been
    // published already, because the result of FindArray is dereferenced unchecked.
    std::vector<float> Intensities() const {
        std::vector<float> values;
        for (const Vector4& entry : *globals.FindArray("_PBRLightsIntensity")) values.push_back(entry.x);
        return values;
    }

    Material& globals = Material::Globals();
    Ref<LightConnectPBRShader> link = SceneObject::Create("Link")->AddComponent<LightConnectPBRShader>();
};

TEST_F(LightLinkTest, PublishesItsCurrentLightsInEachFrameAndZerosForTheRest) {
    const Ref<Light> second = AddLight(2);
    Link({AddLight(1), second});
    const Vector4 orange{1, 0.5f, 0.25f, 0.75f};
    EXPECT_EQ(globals.GetInt("_PBRLightNum"), 2);
    EXPECT_THAT(*globals.FindArray("_PBRLightsDir"), ElementsAre(kFromBehind, kFromBehind, kNone, kNone));
    EXPECT_THAT(*globals.FindArray("_PBRLightsColor"), ElementsAre(orange, orange, kNone, kNone));

    second->intensity = 5;
    // A pitch of 90 degrees makes the light shine straight down, so the published, reversed
    // direction has y = 1.
    second->Owner().SetEulerAngles({90, 0, 0});
    RunFrame();
    EXPECT_THAT(Intensities(), ElementsAre(1, 5, 0, 0));
    EXPECT_NEAR(globals.FindArray("_PBRLightsDir")->at(1).y, 1, 1e-5);
    // Unused places after the end of the list are not missing lights and cause no warning.
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::IsEmpty());
}

TEST_F(LightLinkTest, TheKeywordIsSetWhileTheComponentIsEnabled) {
    Link({AddLight(1)});
    EXPECT_TRUE(globals.IsKeywordOn("ADDLIGHT_ON"));
    link->SetEnabled(false);
    EXPECT_FALSE(globals.IsKeywordOn("ADDLIGHT_ON"));

    // The fixture's link is already disabled here, so the keyword can only come from this object,
    // although its component starts disabled. Destroying it must take the keyword back.
    const Ref<SceneObject> neverEnabled = Build(
        R"({"name": "Link", "components": {"Light": {}, "LightConnectPBRShader": {"enabled": false, "lights": ["."]}}})");
    EXPECT_TRUE(globals.IsKeywordOn("ADDLIGHT_ON"));
    DestroyNow(neverEnabled);
    EXPECT_FALSE(globals.IsKeywordOn("ADDLIGHT_ON"));
}

TEST_F(LightLinkTest, DisablingOneOfTwoLinksKeepsTheOther) {
    Link({AddLight(1)});
    const Ref<SceneObject> other =
        Build(R"({"name": "Other", "components": {"Light": {}, "LightConnectPBRShader": {"lights": ["."]}}})");
    link->SetEnabled(false);
    EXPECT_TRUE(globals.IsKeywordOn("ADDLIGHT_ON"));
    // This link has already been disabled. Destroying it must not withdraw the keyword a second
    // time, because the other link still needs it.
    DestroyNow(link);
    EXPECT_TRUE(globals.IsKeywordOn("ADDLIGHT_ON"));

    RunFrame();
    other->SetActive(false);
    EXPECT_FALSE(globals.IsKeywordOn("ADDLIGHT_ON"));
    EXPECT_EQ(globals.GetInt("_PBRLightNum"), 0);
}

TEST_F(LightLinkTest, WithoutAFirstLightNothingIsPublished) {
    Link({});
    // A valid second light does not help: without a first one, not even the number of lights is
    // written.
    Link({nullptr, AddLight(1)});
    EXPECT_FALSE(globals.IsKeywordOn("ADDLIGHT_ON"));
    EXPECT_FALSE(globals.FindValue("_PBRLightNum"));
}

TEST_F(LightLinkTest, AFifthLightIsIgnoredWithOneWarning) {
    Link({AddLight(1), AddLight(2), AddLight(3), AddLight(4), AddLight(5)});
    EXPECT_EQ(globals.GetInt("_PBRLightNum"), 4);
    EXPECT_THAT(Intensities(), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre(testing::HasSubstr("first four")));
}

TEST_F(LightLinkTest, MissingLightsAreZeroWithOneWarning) {
    const Ref<Light> doomed = AddLight(4);
    // Entries keep their places: the null at index 1 and the light destroyed later at index 3
    // become zeros, and the third light stays at index 2. Both gaps together give a single
    // warning.
    Link({AddLight(1), nullptr, AddLight(3), doomed});
    DestroyNow(doomed);
    RunFrame();
    EXPECT_THAT(Intensities(), ElementsAre(1, 0, 3, 0));
    EXPECT_THAT(*globals.FindArray("_PBRLightsDir"), ElementsAre(kFromBehind, kNone, kFromBehind, kNone));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre(testing::HasSubstr("missing")));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
