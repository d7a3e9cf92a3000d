#include "sdk/device/Foundation.h"

#include "base/Json.h"
#include "engine/device/AndroidBridge.h"
#include "engine/platform/Screen.h"
#include "sdk/device/ZorvIso639.h"

namespace Zorv {

namespace {

bool gPlayServicesAllowed = true;

AndroidValue Activity() { return AndroidBridge::Current().Activity(); }

int AskAndroid(int fallback, AndroidValue (*question)()) {
    try {
        return static_cast<int>(question().AsInteger());
    } catch (const AndroidError&) {
        return fallback;
    }
}

AndroidValue NetworkType() { return Activity().Call("getSystemService", {"phone"}).Call("getNetworkType"); }

AndroidValue DisplayRotation() {
    return Activity().Call("getSystemService", {"window"}).Call("getDefaultDisplay").Call("getRotation");
}

AndroidValue StatusBarHeight() {
    const AndroidValue resources = Activity().Call("getResources");
    const AndroidValue identifier = resources.Call("getIdentifier", {"status_bar_height", "dimen", "android"});
    return identifier.AsInteger() > 0 ? resources.Call("getDimensionPixelSize", {identifier}) : int64_t{0};
}

}  // namespace

std::string Foundation::PlatformName() {
    switch (Platform()) {
        case DevicePlatform::Android: return "ANDROID";
        case DevicePlatform::IPhone: return "IOS";
        case DevicePlatform::WindowsEditor: return "WindowsEditor";
        case DevicePlatform::MacEditor: return "OSXEditor";
        default: return "";
    }
}

std::string Foundation::LocaleLanguageCode() { return ZorvIso639::CodeOf(Device::Facts().language); }

std::string Foundation::DeviceInfo() {
    const Json info = Json::Members{
        {"model", GetDeviceModel()},     {"memory", GetMemorySize()},         {"os", GetOperatingSystem()},
        {"CPUCou", GetProcessorCount()}, {"CPUFre", GetProcessorFrequency()}, {"CPUTyp", GetProcessorType()},
        {"GPUNam", GetGPUName()},        {"GPUMem", GetGPUMemorySize()},      {"GPUTyp", GetGPUType()},
        {"network", GetNetworkState()},
    };
    return info.ToString();
}

std::string Foundation::CurrentNetworkName() {
    switch (CurrentNetworkReachability()) {
        case Reachability::Carrier: return "wwan";
        case Reachability::LocalNetwork: return "wifi";
        default: return "";
    }
}

std::string Foundation::GetNetworkState() {
    switch (CurrentNetworkReachability()) {
        case Reachability::Carrier: return std::to_string(AskAndroid(-1, NetworkType));
        case Reachability::LocalNetwork: return "WIFI";
        default: return "NoNetwork";
    }
}

Rect Foundation::ScreenSafeArea() { return Screen::SafeArea(); }
int Foundation::ScreenWidth() { return Screen::Width(); }
int Foundation::ScreenHeight() { return Screen::Height(); }

ScreenOrientation Foundation::CurrentScreenOrientation() {
    return ScreenWidth() > ScreenHeight() ? ScreenOrientation::Landscape : ScreenOrientation::Portrait;
}

int Foundation::GetAndroidStatusBarHeight() { return AskAndroid(0, StatusBarHeight); }

AndroidScreenAngle Foundation::GetAndroidScreenAngle() {
    return static_cast<AndroidScreenAngle>(AskAndroid(0, DisplayRotation));
}

std::string Foundation::OSVerison() {
    return AndroidBridge::Current().StaticField("android.os.Build$VERSION", "RELEASE").AsText();
}

std::string Foundation::GetURLScheme() {
    const AndroidValue link = Activity().Call("getIntent").Call("getData");
    return link.IsNull() ? "" : link.Call("toString").AsText();
}

bool Foundation::IsPlayServicesAvailable() {
    if (!gPlayServicesAllowed) return false;
    const AndroidValue availability =
        AndroidBridge::Current().CallStatic("com.google.android.gms.common.GoogleApiAvailability", "getInstance", {});
    return availability.Call("isGooglePlayServicesAvailable", {Activity()}).AsInteger() == 0;
}

void Foundation::ProhibitGooglePlay(bool flag) { gPlayServicesAllowed = !flag; }

}  // namespace Zorv
