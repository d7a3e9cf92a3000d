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

    /// `Init` sets this flag to the opposite of `judgetADID`. The answer to the request for the advertising id sets the
    /// flag to true. While the flag is false, `GetADID` logs an error.
    static inline bool ADIDFinish = false;

    /// Requests the parts of the identifier that are not stored yet. Passes the advertising id to `cb`: immediately if
    /// the id is stored, otherwise later. If the device refuses the request, never calls `cb`.
    static void Init(bool judgetADID, GetADIDCallback cb);

    /// Returns the identifier from the settings or, if it is missing there, from the mirror file. If both are missing,
    /// creates the identifier with `Compose`.
    static std::string GetUDID();
    /// Returns "<Android id>@<advertising id>", or "<Android id>$<GUID>" without an advertising id.
    static std::string Compose();

    static std::string GetADID();
    static std::string GetGAID();
    static std::string GetGUID() { return VarifyGUID(); }
    static std::string GetDeviceUniqueIdentifier();

    /// Requests the advertising id and stores it as `KEY_GAID`, if that setting is still empty.
    static void VarifyGoogleAID();
    /// Returns the stored Android id. If none is stored, requests and stores the id first. If that fails because the
    /// native library is missing, logs an error and returns an empty text.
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
