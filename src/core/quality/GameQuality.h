#pragma once

#include "base/Enum.h"
#include "engine/object/CallbackList.h"

namespace Qelt {

DESCRIBED_ENUM(RenderQuality, LowestQuality, LowQuality, MediumLowQuality, MediumQuality, HighQuality, VeryHighQuality);

/// The level of render quality, 0 to 5. Chosen for the device at the first start, then stored. The level determines
/// shaders and resolution.
class GameQuality {
public:
    using RenderQuality = Qelt::RenderQuality;

    /// The frame cap of the live build and of scenes with developer tools, in frames per second.
    static inline int LockMaxFPS = 45;
    /// True if the level limits the resolution.
    static inline bool CapsResolution = true;

    /// Returns the current level. If no level is applied yet, first applies the stored level, or the device's default
    /// if none is stored.
    static int Quality();
    /// Applies the level, unless it is already applied. Logs an error and does nothing if `quality` is out of range.
    static void SetQuality(int quality);
    /// `ChangeQuality` calls these listeners after it has applied the level.
    static CallbackList<>& QualityChanged();

    /// Returns the level for the device's processor, graphics chip and memory; never the highest level.
    static RenderQuality GetDefaultQualityEnum();
    static int GetDefaultQuality() { return static_cast<int>(GetDefaultQualityEnum()); }
    static bool IsLowGPU();

    /// Applies and stores the current level.
    static void ChangeQuality();
    static void ChangeQualityShader();
    static void ChangeQualityScreen();
    static void SetReplacementShaderLOD(int lod);
    static void ResetReplacementShaderLOD();

    /// The screen's size before a level was applied for the first time.
    static int RawScreenW();
    static int RawScreenH();
    /// The screen's size after a level was last applied.
    static int ScreenWidth();
    static int ScreenHeight();
};

}  // namespace Qelt
