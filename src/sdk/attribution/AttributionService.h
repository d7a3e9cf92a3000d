#pragma once

#include <array>
#include <optional>

#include "engine/object/Callback.h"
#include "engine/object/Ref.h"
#include "sdk/analytics/SDKAnalyticsParameter.h"
#include "sdk/attribution/AdjustAttributionInfo.h"
#include "sdk/modules/OutsideService.h"

class SceneObject;

namespace Qelt {

/// The interface of the attribution service, which reports through which advert a player found the game. Used by
/// `AdjustAnalyticsProxy`. In this default implementation `IsAvailable` returns false, so the other functions are never
/// called.
class AttributionService : public OutsideService<AttributionService> {
public:
    enum class Environment { Sandbox, Production };
    enum class Logging { Verbose, Suppress };
    /// The receiver of a session parameter. `Callback`: the game's own server, which the service calls. `Partner`: the
    /// advertising partners.
    enum class Audience { Callback, Partner };

    /// The secret's id, followed by its four numbers.
    using AppSecret = std::array<int64_t, 5>;

    struct Configuration {
        std::string appToken;
        Environment environment = Environment::Sandbox;
        bool maySuppressLogging = false;
        std::optional<AppSecret> appSecret;
        Logging logging = Logging::Verbose;
        bool sendInBackground = false;
        /// May be called on any thread. The service must pass empty texts for unknown values.
        Callback<const AdjustAttributionInfo&> attributionChanged;
        std::string callbackReceiverName;
    };

    virtual bool IsAvailable() const { return false; }
    /// The service may add components to `host`, which exists until the process exits.
    virtual void Start(const Configuration& /*configuration*/, Ref<SceneObject> /*host*/) {}
    virtual void SetPaused(bool /*paused*/) {}

    virtual void Track(const std::string& /*eventToken*/, const TextParameters& /*callbackParameters*/) {}
    /// The service's identifier for this device.
    virtual std::string Adid() { return ""; }

    /// Parameters added before `Start` are part of the first session.
    virtual void AddSessionParameter(Audience, const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void RemoveSessionParameter(Audience, const std::string& /*key*/) {}
    virtual void ResetSessionParameters(Audience) {}
};

}  // namespace Qelt
