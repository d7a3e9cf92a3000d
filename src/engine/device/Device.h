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

/// Properties of the device. Unknown values are 0 or empty.
struct DeviceFacts {
    /// Android on every system, because the game is made for phones.
    DevicePlatform platform = DevicePlatform::Android;

    std::string name;
    std::string model;
    std::string operatingSystem;

    /// A two-letter code of ISO 639-1.
    std::string language;

    std::string processorType;
    int processorCount = 0;
    int processorMegahertz = 0;
    int memoryMegabytes = 0;

    /// The texts are empty until the graphics context is created. The memory size is always unknown.
    std::string graphicsName;
    std::string graphicsVendor;
    std::string graphicsApi;
    int graphicsMegabytes = 0;

    std::string productName = "Muster";
    std::string appIdentifier = "games.muster.client";
    std::string appVersion = "1.0.0";

    /// The result of `Device::UniqueId`, which loads the identifier if this field is empty.
    std::optional<std::string> uniqueId;
    /// If set, overrides the result of `Device::CurrentReachability`.
    std::optional<Reachability> reachability;

    /// If empty, `RequestAdvertisingId` returns false.
    std::optional<AdvertisingId> advertisingId = AdvertisingId{.error = "this device has no advertising id"};
};

/// Main thread only.
class Device {
public:
    /// Collected at the first use. Tests change the values to simulate another device.
    static DeviceFacts& Facts();
    static DevicePlatform RunningPlatform() { return Facts().platform; }

    /// Returns 32 random hexadecimal digits, which are created once and stored in a file of the persistent folder. They
    /// identify this device to the servers and must not be written to the log.
    static std::string UniqueId();

    /// Returns `LocalNetwork` if any network is connected, else `None`. Servers may still be unreachable.
    static Reachability CurrentReachability();

    /// Calls `answer` after this function has returned. If the request is refused, returns false and never calls
    /// `answer`.
    static bool RequestAdvertisingId(std::function<void(const AdvertisingId&)> answer);
};
