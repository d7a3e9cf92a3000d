/*
 * Checks how a graphics level is chosen, stored and applied. A default level is derived from facts
 * about the device, and a level in turn sets the screen size, a shader detail limit and which
 * components stay enabled. The stored level takes effect on first use, so several tests write the
 * setting and the native size before they touch GameQuality.
 */
#include "core/quality/GameQuality.h"

#include "engine/device/Device.h"
#include "engine/graphics/assets/Shader.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Settings.h"
#include "tests/support/EngineTest.h"

namespace {

using Qelt::GameQuality;

class GameQualityTest : public EngineTest {};

TEST_F(GameQualityTest, TheDefaultDependsOnTheDevice) {
    // Clock rate and memory both limit the level: with 2200 MHz, 6000 MB gives 2, 2500 MB gives 1
    // and 2000 MB gives 0. A named graphics chip can outweigh a slow processor, as Adreno 630
    // gives 4 at 1000 MHz.
    const struct {
        int cores, megahertz, megabytes;
        const char *vendor, *chip, *processor;
        int level;
    } cases[] = {
        {8, 2200, 6000, "Qualcomm", "", "", 2},
        {8, 2350, 4000, "Qualcomm", "", "", 3},
        {8, 2200, 2500, "Qualcomm", "", "", 1},
        {8, 2200, 2000, "Qualcomm", "", "", 0},
        {4, 1000, 6000, "Qualcomm", "Adreno 630", "", 4},
        {4, 2050, 6000, "Qualcomm", "Adreno 530", "", 2},
        {4, 3000, 6000, "ARM", "", "", 0},
        {6, 3000, 6000, "Qualcomm", "", "", 0},
        {8, 2249, 6000, "ARM", "", "", 0},
        {8, 2450, 6000, "ARM", "", "", 4},
        {8, 2450, 6000, "ARM", "", "kirin 659", 2},
        {8, 2450, 6000, "ARM", "", "kirin mt6750", 4},
        {8, 2000, 6000, "Qualcomm", "", "qualcomm 8953", 0},
    };
    for (const auto& device : cases) {
        Device::Facts() = {.processorType = device.processor,
                           .processorCount = device.cores,
                           .processorMegahertz = device.megahertz,
                           .memoryMegabytes = device.megabytes,
                           .graphicsName = device.chip,
                           .graphicsVendor = device.vendor};
        // The loop variable is a reference into the array, so this subtraction gives the index of
        // the case.
        EXPECT_EQ(GameQuality::GetDefaultQuality(), device.level) << "case " << &device - cases;
    }
}

TEST_F(GameQualityTest, TheFirstCallAppliesTheStoredLevelAndChangesStartFromTheNativeSize) {
    Screen::SetNativeSize(1440, 2561);
    Settings::SetInt("GameQuality", 3);

    EXPECT_EQ(GameQuality::Quality(), 3);
    // The short side is limited to 720, and 2561 * 720 / 1440 = 1280.5 is rounded up.
    EXPECT_EQ(Screen::Size(), Vector2(720, 1281));

    // The repeated 4 is not applied or logged again, and 6 and -1 are out of range and change
    // nothing. Level 4 gives 2561 * 1080 / 1440 = 1920.75, so 1921; working from the already
    // reduced size could not restore the lost detail.
    for (const int level : {4, 4, 6, -1}) GameQuality::SetQuality(level);
    EXPECT_EQ(Screen::Size(), Vector2(1080, 1921));
    EXPECT_EQ(Shader::GlobalDetailLimit(), 500);
    EXPECT_EQ(Settings::GetInt("GameQuality"), 4);
    EXPECT_EQ(log.Count("SetQuality:4"), 1);
}

TEST_F(GameQualityTest, ALandscapeWindowIsLimitedByItsHeight) {
    Settings::SetInt("GameQuality", 3);
    Screen::SetNativeSize(1920, 1080);
    GameQuality::SetQuality(0);
    EXPECT_EQ(Screen::Size(), Vector2(1280, 720));
    // A new native size is limited again without another call to SetQuality.
    Screen::SetNativeSize(1080, 1920);
    EXPECT_EQ(Screen::Size(), Vector2(720, 1280));

    GameQuality::SetQuality(5);
    EXPECT_EQ(Screen::Size(), Vector2(1080, 1920));
}

TEST_F(GameQualityTest, ASmallWindowIsLimitedWhenItIsEnlarged) {
    Screen::SetNativeSize(720, 1280);
    GameQuality::SetQuality(3);
    Screen::SetNativeSize(1440, 2560);
    EXPECT_EQ(Screen::Size(), Vector2(720, 1280));
}

TEST_F(GameQualityTest, ComponentsDisabledByALowLevelStayDisabled) {
    GameQuality::SetQuality(4);
    // Without a list of behaviours the component switches off its whole object; with one, it
    // disables only the listed components.
    const auto whole = Build(R"({"components": {"QualityActive": {"m_RenderQuality": "HighQuality"}}})");
    const auto partly = Build(R"({"components": {"PerformMonitor": {},
        "QualityActive": {"m_RenderQuality": "HighQuality", "m_Behaviours": [".:PerformMonitor"]}}})");
    RunFrame();
    EXPECT_TRUE(whole->IsActiveItself());

    GameQuality::SetQuality(3);
    // Going back up must not enable anything again, so the checks below still find the effects of
    // level 3.
    GameQuality::SetQuality(4);
    EXPECT_FALSE(whole->IsActiveItself());
    EXPECT_TRUE(partly->IsActiveItself());
    EXPECT_FALSE(partly->ComponentAt(0).Enabled());
}

TEST_F(GameQualityTest, ARenderPassBeforeTheFirstCallDoesNotPreventTheLevelFromBeingApplied) {
    Screen::SetNativeSize(1440, 2560);
    Settings::SetInt("GameQuality", 3);
    // This touches the shader detail before any level is known. If it counted as the first use,
    // the stored level would be skipped and the screen would stay at 1440 by 2560.
    GameQuality::ResetReplacementShaderLOD();

    EXPECT_EQ(GameQuality::Quality(), 3);
    EXPECT_EQ(Screen::Size(), Vector2(720, 1280));
}

}  // namespace
