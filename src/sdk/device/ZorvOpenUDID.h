#pragma once

#include "sdk/device/Foundation.h"

namespace Zorv {

/// Creates the device identifier. Saves it in the settings and, with the storage permission, in a mirror file on shared
/// storage, which remains after the application is uninstalled. The identifier and its parts are credentials and must
/// not be logged.
class ZorvOpenUDID {
public:
    static constexpr char KEY_ANDROID_ID[] = "player_android_id";
    static constexpr char KEY_GUID[] = "player_guid";
    static constexpr char KEY_DUID[] = "device_id";
    static constexpr char KEY_ADID[] = "player_adid";
    static constexpr char KEY_GAID[] = "google_aid";
    static constexpr char MVX_UDID[] = "mvx_udid_new";

    /// True if the request for the advertising id has finished, or if `Init` was called without `judgetADID`.
    static inline bool ADIDFinish = false;

    /// Requests the parts of the identifier that are not stored yet. Calls `cb` with the advertising id, immediately if
    /// it is stored, and never if the device refuses the request.
    static void Init(bool judgetADID, GetADIDCallback cb);

    /// Returns the identifier from the settings. If there is none, returns the identifier from the mirror file or, if
    /// that is missing too, creates one with `Compose`.
    static std::string GetUDID();
    /// Returns "<Android id>@<advertising id>", or "<Android id>$<GUID>" without an advertising id.
    static std::string Compose();

    static std::string GetADID();
    static std::string GetGAID();
    static std::string GetGUID() { return VarifyGUID(); }
    static std::string GetDeviceUniqueIdentifier();

    /// Requests and stores the advertising id if it is not stored yet.
    static void VarifyGoogleAID();
    /// Requests and stores the Android id if it is not stored yet. Without the native library, logs an error and
    /// returns an empty text.
    static std::string VarifyAndroidID();
    /// Creates and stores the GUID if it is not stored yet.
    static std::string VarifyGUID();

private:
    static void VarifyAdvertisingID(bool judgeADID, GetADIDCallback cb);
    static std::string GetUDidPath();
    static std::string ReadUDID();
    static void SaveUDID(const std::string& udid);

    static inline bool useMirrorFile_ = true;
    static inline bool hasOldAccount_ = false;
};

}  // namespace Zorv
