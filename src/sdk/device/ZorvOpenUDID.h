#pragma once

#include "sdk/device/Foundation.h"

namespace Zorv {

/// Makes the device identifier and keeps it in the settings and in a mirror file on shared storage, which outlasts the
/// application. The identifier and its ingredients are credentials: none of them reaches a log.
class ZorvOpenUDID {
public:
    static constexpr char KEY_ANDROID_ID[] = "player_android_id";
    static constexpr char KEY_GUID[] = "player_guid";
    static constexpr char KEY_DUID[] = "device_id";
    static constexpr char KEY_ADID[] = "player_adid";
    static constexpr char KEY_GAID[] = "google_aid";
    static constexpr char MVX_UDID[] = "mvx_udid_new";

    /// Whether the advertising id has been answered, or is not waited for.
    static inline bool ADIDFinish = false;

    /// Fetches the ingredients that are not stored yet. `cb` hears of the advertising id, at once if it is stored.
    static void Init(bool judgetADID, GetADIDCallback cb);

    /// The stored identifier, else the mirror file's, else a new one from `Compose`.
    static std::string GetUDID();
    /// "<Android id>@<advertising id>", or without the latter "<Android id>$<GUID>".
    static std::string Compose();

    static std::string GetADID();
    static std::string GetGAID();
    static std::string GetGUID() { return VarifyGUID(); }
    static std::string GetDeviceUniqueIdentifier();

    /// Fetches and stores the advertising id unless it is stored.
    static void VarifyGoogleAID();
    /// Fetches and stores the Android id unless it is stored. Without the native library: an error line and the empty
    /// text.
    static std::string VarifyAndroidID();
    /// Makes and stores the GUID unless it is stored.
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
