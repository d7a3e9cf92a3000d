#pragma once

#include <string>

#include "engine/device/Device.h"
#include "engine/object/Callback.h"
#include "sdk/modules/SDKResult.h"

/// What a boot does for the outside services before anything else: it caches the device's identifiers in the stored
/// settings and starts the SDK layer.
class SdkStart {
public:
    struct Providers {
        bool debugMode = false;
        bool crashReports = false;
        Qelt::SDKResultCallback attributionStarted;
    };

    /// Asks the platform for the identifiers that are not stored yet. The advertising ids may come in a later frame;
    /// `onAdvertisingId` hears the platform's answer before it is stored.
    static void VarifyIdentifiers(Callback<const AdvertisingId&> onAdvertisingId = {});

    /// Starts name service, SDK manager and analytics providers. What one of them throws is logged and skips the rest.
    static void InitializeSDK(Providers providers);

    /// 0 for "gold", 1 for "beta" and 2 for any other.
    static int GetEnv(std::string_view env);
};
