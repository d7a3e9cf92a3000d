/*
 * Asks the Java side of the application for its version name, with a fixed text as the fallback.
 */
#include "app/utilities/PlatformUtils.h"

#include "base/Log.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/Device.h"

std::string PlatformUtils::GetOSVersion() {
    constexpr char kFallback[] = "1.0.0";
    if (Device::RunningPlatform() != DevicePlatform::Android) return kFallback;
    try {
        return AndroidBridge::Current().CallStatic("com.common.android.AndroidUtils", "getVersionName", {}).AsText();
    } catch (const AndroidError& error) {
        Log::Warning(std::string("GetOSVersion error ") + error.what());
        return kFallback;
    }
}
