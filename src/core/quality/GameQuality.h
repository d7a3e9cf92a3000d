#pragma once

#include "base/Enum.h"
#include "engine/object/CallbackList.h"

namespace Qelt {

DESCRIBED_ENUM(RenderQuality, LowestQuality, LowQuality, MediumLowQuality, MediumQuality, HighQuality, VeryHighQuality);

/// The level of render quality, 0 to 5: chosen once for the device, stored, and applied to shaders and resolution.
class GameQuality {
public:
    using RenderQuality = Qelt::RenderQuality;

    /// The frame cap of the live build.
    static inline int LockMaxFPS = 45;
    /// Off where pictures are to have the size that was asked for, whatever the device.
    static inline bool CapsResolution = true;

    /// The first reading takes the stored level, or else the device's, and applies it.
    static int Quality();
    /// Applies a level that differs from the current one. A number that is no level is logged and ignored.
    static void SetQuality(int quality);
    /// Raised after every `ChangeQuality`.
    static CallbackList<>& QualityChanged();

    /// What suits the device's processor, graphics chip and memory; never the highest level.
    static RenderQuality GetDefaultQualityEnum();
    static int GetDefaultQuality() { return static_cast<int>(GetDefaultQualityEnum()); }
    static bool IsLowGPU();

    /// Applies and stores the current level.
    static void ChangeQuality();
    static void ChangeQualityShader();
    static void ChangeQualityScreen();
    static void SetReplacementShaderLOD(int lod);
    static void ResetReplacementShaderLOD();

    /// The screen as it was at the first use of this class.
    static int RawScreenW();
    static int RawScreenH();
    /// The resolution last applied.
    static int ScreenWidth();
    static int ScreenHeight();
};

}  // namespace Qelt
