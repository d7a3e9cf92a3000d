#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Enum.h"

DESCRIBED_ENUM(DevicePlatform, Android, IPhone, Windows, Mac, Linux, WindowsEditor, MacEditor);

enum class Reachability { None, Carrier, LocalNetwork };

struct AdvertisingId {
    std::string id;
    bool trackingEnabled = false;

    /// Empty on success.
    std::string error;
};

/// What the machine tells about itself; what it does not tell stays 0 or empty.
struct DeviceFacts {
    /// The game is made for phones and reports itself as one wherever it runs.
    DevicePlatform platform = DevicePlatform::Android;

    std::string name;
    std::string model;
    std::string operatingSystem;

    /// Two letters of ISO 639-1.
    std::string language;

    std::string processorType;
    int processorCount = 0;
    int processorMegahertz = 0;
    int memoryMegabytes = 0;

    /// Known once there is a graphics context.
    std::string graphicsName;
    std::string graphicsVendor;
    std::string graphicsApi;
    int graphicsMegabytes = 0;

    std::string productName = "Muster";
    std::string appIdentifier = "games.muster.client";
    std::string appVersion = "1.0.0";

    /// When set, it stands in for what `Device` would find out.
    std::optional<std::string> uniqueId;
    /// When set, it stands in for what `Device` would find out.
    std::optional<Reachability> reachability;

    /// Without one, requests for the advertising id are refused.
    std::optional<AdvertisingId> advertisingId = AdvertisingId{.error = "this device has no advertising id"};
};

/// The device that the game runs on. Main thread only.
class Device {
public:
    /// Gathered at first use. A test changes them in place to be another device.
    static DeviceFacts& Facts();
    static DevicePlatform RunningPlatform() { return Facts().platform; }

    /// 32 random hexadecimal digits, made once for each persistent folder and kept there apart from the settings.
    /// Accounts hang on it, so it must reach no log.
    static std::string UniqueId();

    /// Whether some network is up now, which does not promise that any server can be reached.
    static Reachability CurrentReachability();

    /// Answers in a later frame. False if the request is refused, and then no answer comes.
    static bool RequestAdvertisingId(std::function<void(const AdvertisingId&)> answer);
};
