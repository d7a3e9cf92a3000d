#pragma once

#include <deque>
#include <string>

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// Requests the addresses of this client's servers and content from the entrance service, and saves the members of the
/// answer in the settings.
///
/// If the entrance does not answer, tries the entrance address that a name server returned earlier. If that fails too,
/// requests a new entrance address from a name server, and tries the new address. The configuration service returns the
/// list of name servers. A name server is a service of the game, not a DNS server.
class Entrance final : public Component {
public:
    /// The setting with the `EnvironmentType` that a developer selected.
    static constexpr char EnvironmentPrefKey[] = "EntranceType";

    /// True until the first attempt starts, and after an attempt in which the entrance did not answer.
    static inline bool NeedDoEntranceReq = true;

    /// Makes one attempt, with all fallbacks. Finishes even if no server answers, because each request has a time-out.
    static Task EntranceReq();
    /// Called with the members of an answer, after they are saved.
    static CallbackList<const Json::Members&>& OnEntrance();

    /// Returns a member of the saved answer; an empty text if the member is missing.
    static std::string GetEntranceInfo(std::string_view key);
    static void SetEntranceInfo(std::string_view key, std::string_view val);
    static std::string ToEntranceInfoKey(std::string_view key);

    /// True if there is an address for the entrance or for the configuration service.
    static bool HasAddress();
    /// Returns the last entrance address from a name server, or `AppInfo::EntranceUrl` if there is none.
    static std::string EntranceIlvoUrl();
    /// Does nothing if `url` is empty.
    static void SetEntranceIlvoUrl(std::string_view url);

    /// Returns this client's IP address as reported by the entrance service, or `NetUtils::GetIPAddress` if the service
    /// has not reported one.
    static std::string ClientIP();

    // Return parameters for the queries, such as "client_id=game:1.0".

    static std::string ClientID();
    static std::string BundleID();

    /// Creates the component if it does not exist.
    static void CheckInstance();

private:
    void WhenCreated() override { entrance = this; }

    static TaskHandle RunStep(Task step);
    static Task IlvoEntranceReq();
    static Task IlvoReq();
    static Task OnIlvoAck(std::string json);
    static Task NameReq(std::deque<std::string> servers);
    static Task OnNameAck(std::string json);
    static void OnEntranceAck(std::string_view service, const std::string& json);
    static void TryPraseEntrance(const Json::Members& answer);

    static inline Ref<Entrance> entrance;
    /// True if this attempt has already requested a new address because the stored one failed.
    static inline bool hasRequestedNewAddress = false;
};

}  // namespace Qelt
