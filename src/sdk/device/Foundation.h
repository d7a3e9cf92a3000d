#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/device/Device.h"
#include "engine/maths/Rect.h"

namespace Zorv {

enum class AndroidScreenAngle { Angle_0, Angle_90, Angle_180, Angle_270 };
enum class ScreenOrientation { Portrait, Landscape };

using GetADIDCallback = std::function<void(bool success, const std::string& adid)>;
using GoogleAdvertisingIDResponse = std::function<void(const std::string& advertisingID)>;
using OpenUUIDsResponse = std::function<void(const std::vector<std::string>& openUUIDs)>;

/// The device's properties for the SDK modules, and the switches of their debug logs. Main thread only, except for the
/// switches.
class Foundation {
public:
    enum class DebugLogClassName { Foundation = 1, Names = 2 };

    static constexpr char DllName[] = "zorvfoundation";
    static constexpr float kUnknownPosition = 9999;

    /// Not used by the game. Another program that uses this module may store an identifier here.
    static inline std::string uUdId;

    static bool DebugLogEnable(const std::string& className);
    /// Turns on the debug log of the class `className`. If `isJsonString` is true, `className` is instead a JSON object
    /// with a boolean for each class. Throws if a value is not a boolean or if the log of a class was already set.
    static void SetDebugLogEnable(const std::string& className, bool isJsonString);
    /// Turns the debug log of the class on or off. Throws if the log of the class was already set. If `className` is
    /// "Global", turns on the logs of all classes, even if `isDebug` is false.
    static void SetDebugLogEnableWithClassName(const std::string& className, bool isDebug);
    /// Reads the switches from "FoundationConfig" in the persistent folder.
    static void GetLogConfigAtFile();
    static void ZorvFoundationRuntimeInit();

    static DevicePlatform Platform() { return Device::RunningPlatform(); }
    static std::string PlatformName();
    static std::string BundleIdentifier() { return Device::Facts().appIdentifier; }
    static std::string AppVersion() { return Device::Facts().appVersion; }
    static std::string DeviceName() { return Device::Facts().name; }
    static std::string LocaleLanguageCode();
    static std::string GetDeviceModel() { return Device::Facts().model; }
    static std::string GetOperatingSystem() { return Device::Facts().operatingSystem; }
    static std::string GetProcessorType() { return Device::Facts().processorType; }
    static std::string GetProcessorCount() { return std::to_string(Device::Facts().processorCount); }
    static std::string GetProcessorFrequency() { return std::to_string(Device::Facts().processorMegahertz); }
    static std::string GetMemorySize() { return std::to_string(Device::Facts().memoryMegabytes); }
    static std::string GetGPUName() { return Device::Facts().graphicsName; }
    static std::string GetGPUType() { return Device::Facts().graphicsApi; }
    static std::string GetGPUMemorySize() { return std::to_string(Device::Facts().graphicsMegabytes); }
    /// Returns the device's properties as a JSON object of texts.
    static std::string DeviceInfo();

    // The next nine functions return constants, because the game does not need the real values.

    static int DeviceRootState() { return -1; }
    static int SimulatorState() { return -1; }
    static std::string IOSAdvertisingID() { return ""; }
    static std::string IOSVendorID() { return ""; }
    static std::string MobileSerialNumber() { return ""; }
    static std::string MACAddress() { return ""; }
    static float Latitude() { return kUnknownPosition; }
    static float Longitude() { return kUnknownPosition; }
    static float Altitude() { return kUnknownPosition; }

    static Reachability CurrentNetworkReachability() { return Device::CurrentReachability(); }
    /// Returns "wifi", "wwan" or an empty text.
    static std::string CurrentNetworkName();
    /// Returns "WIFI" or "NoNetwork". For mobile data, returns the number of Android's network type, or "-1" if the
    /// type is unknown.
    static std::string GetNetworkState();

    static Rect ScreenSafeArea();
    static float ScreenSafeAreaMinX() { return ScreenSafeArea().x; }
    static float ScreenSafeAreaMinY() { return ScreenSafeArea().y; }
    static float ScreenSafeAreaMaxX() { return ScreenSafeArea().XMax(); }
    static float ScreenSafeAreaMaxY() { return ScreenSafeArea().YMax(); }
    static int ScreenWidth();
    static int ScreenHeight();
    static ScreenOrientation CurrentScreenOrientation();
    /// Returns the height in pixels, or 0 if the Android call fails.
    static int GetAndroidStatusBarHeight();
    /// Returns `Angle_0` if the Android call fails.
    static AndroidScreenAngle GetAndroidScreenAngle();

    // The next three functions throw `AndroidError` if the Android call fails.

    static std::string OSVerison();
    /// Returns the link that opened the application; empty if there is none.
    static std::string GetURLScheme();
    static bool IsPlayServicesAvailable();

    static void ProhibitGooglePlay(bool flag);

    static std::string AndroidID() { return Device::UniqueId(); }
    static void Init(GetADIDCallback cb, bool judgetADID);
    static std::string GetUDID();
    /// Returns false if `response` is empty or another one is pending. Calls `response` immediately, with an empty
    /// text, if the device refuses the request.
    static bool RequestGoogleAdvertisingID(GoogleAdvertisingIDResponse response);

    // The next four functions throw `NotSupportedError` if the native library is missing.

    /// Returns at least one id. The first is the Android id.
    static std::vector<std::string> OpenUUIDs();
    /// Calls `response` on a thread of the library. Returns false if `response` is empty or another one is pending.
    static bool RequestOpenUUIDs(OpenUUIDsResponse response);
    static std::string LocaleCountryCode();
    static const void* IOSGetNetWorkStates();

    /// Converts Latin-1 to UTF-8. Returns an empty text for null.
    static std::string StringFromCString(const char* text);
};

}  // namespace Zorv
