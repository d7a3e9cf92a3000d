#pragma once

#include <string>

#include "engine/device/Device.h"
#include "engine/object/Callback.h"
#include "sdk/modules/SDKResult.h"

/// The first steps of a boot: store the device's identifiers in the settings, and start the outside services.
class SdkStart {
public:
    struct Providers {
        bool debugMode = false;
        bool crashReports = false;
        Qelt::SDKResultCallback attributionStarted;
    };

    /// Creates or requests the identifiers that are not stored yet, and stores them. `onAdvertisingId` is called later
    /// with the platform's answer, which may be an error. It is not called if the advertising id is already stored or
    /// the platform refuses the request.
    static void VarifyIdentifiers(Callback<const AdvertisingId&> onAdvertisingId = {});

    /// Starts the look-up of service addresses (`Names`), the SDK manager and the analytics providers, in this order.
    /// If one throws, logs the error and skips those after it.
    static void InitializeSDK(Providers providers);

    /// Returns 0 for "gold", 1 for "beta" and 2 for any other text.
    static int GetEnv(std::string_view env);
};
