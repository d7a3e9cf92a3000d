/*
 * Chooses, applies and stores one quality level for the whole process. The level comes from the
 * settings or, failing that, from a rating of the processor, graphics chip and memory.
 * ChangeQuality then passes it to the shaders and the screen, saves it and tells the listeners.
 * The shared state separates a level that is merely known from one that is applied.
 */
#include "core/quality/GameQuality.h"

#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/device/Device.h"
#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Shader.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Settings.h"

namespace Qelt {

namespace {

constexpr char kSettingsKey[] = "GameQuality";
constexpr int kNotLoaded = -1;
constexpr int kWeakChipPenalty = 2;

struct QualityState {
    int level = kNotLoaded;
    bool applied = false;
    int rawWidth = Screen::Width();
    int rawHeight = Screen::Height();
    // Initializers run in declaration order, so the raw size must stay declared above these
    // copies.
    int width = rawWidth;
    int height = rawHeight;
    CallbackList<> changed;
};

Immortal<QualityState> gQuality;

bool IsLevel(int quality) { return quality >= 0 && quality <= static_cast<int>(RenderQuality::VeryHighQuality); }

/// Returns the current level without applying it. If no level is set yet, uses the stored level, or the device's
/// default if none is stored.
int Level() {
    int& level = gQuality->level;
    if (level == kNotLoaded) {
        const int stored = Settings::GetInt(kSettingsKey, kNotLoaded);
        // A stored value outside 0 to 5 is treated like a missing one, and the device's default
        // replaces it.
        level = IsLevel(stored) ? stored : GameQuality::GetDefaultQuality();
    }
    return level;
}

/// The limit for the shorter side of the screen, in pixels.
int WidthCap(int level) { return level >= static_cast<int>(RenderQuality::HighQuality) ? 1080 : 720; }

int LevelByProcessor(const DeviceFacts& device) {
    const auto stepsReached = [&](std::initializer_list<int> megahertz) {
        return static_cast<int>(
            std::ranges::count_if(megahertz, [&](int step) { return device.processorMegahertz >= step; }));
    };
    const bool qualcomm = device.graphicsVendor == "Qualcomm";
    if (device.processorCount >= 8) {
        // Each step reached adds one: at 2300 MHz, Qualcomm gets 1 + 2 = 3 and other vendors get
        // 2. Both lists end at level 4.
        return qualcomm ? 1 + stepsReached({2050, 2250, 2350}) : stepsReached({2250, 2300, 2350, 2450});
    }
    if (device.processorCount > 4 || !qualcomm) return 0;
    const bool adreno530 =
        Strings::Contains(device.graphicsName, "Adreno") && Strings::Contains(device.graphicsName, "530");
    return adreno530 ? 1 + stepsReached({2050}) : 4;
}

int CapByMemory(int level, int megabytes) {
    if (megabytes > 4000) return level;
    // The bounds are exclusive: exactly 4000 MB caps the level at 3, and exactly 2000 MB gives 0.
    if (megabytes > 3000) return std::min(level, 3);
    return megabytes > 2000 ? std::min(level, 1) : 0;
}

}  // namespace

int GameQuality::Quality() {
    if (!gQuality->applied) ChangeQuality();
    return gQuality->level;
}

void GameQuality::SetQuality(int quality) {
    if (!IsLevel(quality)) return D::Error("SetQuality: {0} is not a quality level", quality);
    // SetIfNew runs first, so ChangeQuality already reads the new level. The second test covers a
    // level that is known but not applied yet.
    if (SetIfNew(gQuality->level, quality) || !gQuality->applied) ChangeQuality();
}

CallbackList<>& GameQuality::QualityChanged() { return gQuality->changed; }

RenderQuality GameQuality::GetDefaultQualityEnum() {
    const DeviceFacts& device = Device::Facts();
    // The penalty comes before the memory cap: level 4 on a weak chip with 3500 MB becomes 2,
    // which the cap of 3 leaves alone. The lower bound turns 1 - 2 = -1 into 0.
    const int level = std::max(0, LevelByProcessor(device) - (IsLowGPU() ? kWeakChipPenalty : 0));
    return static_cast<RenderQuality>(CapByMemory(level, device.memoryMegabytes));
}

bool GameQuality::IsLowGPU() {
    const auto has = [](std::string_view word) { return Strings::Contains(Device::Facts().processorType, word); };
    if (has("kirin")) return has("659") || has("955");
    if (has("mt67")) return has("6797") || has("6750") || has("6752");
    return has("qualcomm") && (has("8976") || has("8953"));
}

void GameQuality::ChangeQuality() {
    // Set before the listeners run, because a listener that calls Quality would otherwise start
    // ChangeQuality again.
    gQuality->applied = true;
    D::Log("SetQuality:{0}", Level());
    ChangeQualityShader();
    ChangeQualityScreen();
    Settings::SetInt(kSettingsKey, Level());
    Settings::Flush();
    QualityChanged().Invoke();
}

void GameQuality::ChangeQualityShader() {
    ResetReplacementShaderLOD();
    Material::Globals().SetFloat("_Quality", static_cast<float>(Level()));
}

void GameQuality::ChangeQualityScreen() {
    if (CapsResolution) Screen::LimitShorterSide(WidthCap(Level()));
    gQuality->width = Screen::Width();
    gQuality->height = Screen::Height();
}

// A limit set here lasts until the next ChangeQuality, which resets it through
// ChangeQualityShader.
void GameQuality::SetReplacementShaderLOD(int lod) { Shader::SetGlobalDetailLimit(lod); }
// Level 0 gives 300 and level 5 gives 550.
void GameQuality::ResetReplacementShaderLOD() { SetReplacementShaderLOD(Level() * 50 + 300); }

int GameQuality::RawScreenW() { return gQuality->rawWidth; }
int GameQuality::RawScreenH() { return gQuality->rawHeight; }
int GameQuality::ScreenWidth() { return gQuality->width; }
int GameQuality::ScreenHeight() { return gQuality->height; }

}  // namespace Qelt
