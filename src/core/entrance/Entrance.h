#pragma once

#include <deque>
#include <string>

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// Asks the entrance service where this client's servers and content are, and keeps the members of its answer in the
/// stored settings, where they outlast the run.
///
/// When the entrance is silent, the address learned earlier is tried. When that is silent too, the configuration
/// service names the name servers, and they are asked in turn for a new address.
class Entrance final : public Component {
public:
    /// The setting that holds the `EnvironmentType` a developer chose.
    static constexpr char EnvironmentPrefKey[] = "EntranceType";

    /// On until the first attempt begins, and again after one that ended at a dead end.
    static inline bool NeedDoEntranceReq = true;

    /// One attempt with all its fall-backs. It always ends.
    static Task EntranceReq();
    /// Raised with the members of an answer once they are stored.
    static CallbackList<const Json::Members&>& OnEntrance();

    /// Empty for a member that no answer had.
    static std::string GetEntranceInfo(std::string_view key);
    static void SetEntranceInfo(std::string_view key, std::string_view val);
    static std::string ToEntranceInfoKey(std::string_view key);

    /// Whether there is anybody to ask.
    static bool HasAddress();
    /// The learned address of the entrance, or else the application's own.
    static std::string EntranceIlvoUrl();
    /// Ignores the empty text.
    static void SetEntranceIlvoUrl(std::string_view url);

    /// As the service saw it, or else as the device knows it.
    static std::string ClientIP();
    // Parts of a query:
    static std::string ClientID();
    static std::string BundleID();

    /// Makes the component unless it exists. The engine calls it after the first scene has loaded.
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
    /// Whether the running attempt has asked for a replacement of a learned address that failed.
    static inline bool lookedUpAnew = false;
};

}  // namespace Qelt
