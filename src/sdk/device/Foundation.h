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

/// What the SDK layer knows of the device, and the switches of its debug log. Main thread only, but for the switches.
class Foundation {
public:
    enum class DebugLogClassName { Foundation = 1, Names = 2 };

    static constexpr char DllName[] = "zorvfoundation";
    static constexpr float kUnknownPosition = 9999;

    /// A slot for the host's use.
    static inline std::string uUdId;

    static bool DebugLogEnable(const std::string& className);
    /// Switches one name on, or sets those of a JSON object. Throws at a value that is neither true nor false.
    static void SetDebugLogEnable(const std::string& className, bool isJsonString);
    /// "Global" switches every class on, whatever `isDebug` is. Throws for a name that is set already.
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
    /// The device's facts as one JSON object of texts.
    static std::string DeviceInfo();

    // The game never asks the device for these.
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
    /// "wifi", "wwan" or empty.
    static std::string CurrentNetworkName();
    /// "WIFI", "NoNetwork", or Android's number for the carrier's network ("-1" if it does not tell).
    static std::string GetNetworkState();

    static Rect ScreenSafeArea();
    static float ScreenSafeAreaMinX() { return ScreenSafeArea().x; }
    static float ScreenSafeAreaMinY() { return ScreenSafeArea().y; }
    static float ScreenSafeAreaMaxX() { return ScreenSafeArea().XMax(); }
    static float ScreenSafeAreaMaxY() { return ScreenSafeArea().YMax(); }
    static int ScreenWidth();
    static int ScreenHeight();
    static ScreenOrientation CurrentScreenOrientation();
    /// 0 if Android does not tell.
    static int GetAndroidStatusBarHeight();
    /// `Angle_0` if Android does not tell.
    static AndroidScreenAngle GetAndroidScreenAngle();

    /// Throws `AndroidError` if Android does not answer.
    static std::string OSVerison();
    /// The link that opened the application; empty if none did. Throws `AndroidError` if Android does not answer.
    static std::string GetURLScheme();
    /// Throws `AndroidError` if Android does not answer.
    static bool IsPlayServicesAvailable();
    static void ProhibitGooglePlay(bool flag);

    static std::string AndroidID() { return Device::UniqueId(); }
    static void Init(GetADIDCallback cb, bool judgetADID);
    static std::string GetUDID();
    /// False for an empty response and while another one waits or runs. A refusal answers at once with the empty text.
    static bool RequestGoogleAdvertisingID(GoogleAdvertisingIDResponse response);

    /// Never empty; the first is the Android id. Throws `NotSupportedError` without the native library.
    static std::vector<std::string> OpenUUIDs();
    /// Answers on a thread of the library. False for an empty response and while another one waits or runs. Throws
    /// `NotSupportedError` without the native library.
    static bool RequestOpenUUIDs(OpenUUIDsResponse response);
    /// Throws `NotSupportedError` without the native library.
    static std::string LocaleCountryCode();
    /// Throws `NotSupportedError` without the native library.
    static const void* IOSGetNetWorkStates();

    /// Each byte is the character of its code. Null reads as the empty text.
    static std::string StringFromCString(const char* text);
};

}  // namespace Zorv
