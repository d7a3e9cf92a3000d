/*
 * Translates the engine's current reachability into a short text; a value without its own text
 * gives an empty one.
 */
#include "foundation/utilities/PlatformUtility.h"

#include "engine/device/Device.h"

std::string Qelt::PlatformUtility::GetNetworkType() {
    switch (Device::CurrentReachability()) {
        case Reachability::LocalNetwork: return "wifi";
        case Reachability::Carrier: return "wwan";
        case Reachability::None: break;
    }
    return "";
}
