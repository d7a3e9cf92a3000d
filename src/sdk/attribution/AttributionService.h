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

/// What `AdjustAnalyticsProxy` needs of the service that tells which advert brought a player. As it stands here it is
/// not available, and then nothing else is asked of it.
class AttributionService : public OutsideService<AttributionService> {
public:
    enum class Environment { Sandbox, Production };
    enum class Logging { Verbose, Suppress };
    /// Who gets a session parameter: the game's own server in the service's callbacks, or the advertising partners.
    enum class Audience { Callback, Partner };

    /// The secret's id and its four numbers.
    using AppSecret = std::array<int64_t, 5>;

    struct Configuration {
        std::string appToken;
        Environment environment = Environment::Sandbox;
        bool maySuppressLogging = false;
        std::optional<AppSecret> appSecret;
        Logging logging = Logging::Verbose;
        bool sendInBackground = false;
        /// May be called on any thread. What the service does not know is the empty text.
        Callback<const AdjustAttributionInfo&> attributionChanged;
        std::string callbackReceiverName;
    };

    virtual bool IsAvailable() const { return false; }
    /// `host` lives as long as the process, for components that the service may need.
    virtual void Start(const Configuration& /*configuration*/, Ref<SceneObject> /*host*/) {}
    virtual void SetPaused(bool /*paused*/) {}

    virtual void Track(const std::string& /*eventToken*/, const TextParameters& /*callbackParameters*/) {}
    /// The service's identifier for this device.
    virtual std::string Adid() { return ""; }

    /// A parameter that is added before the start travels with the first session.
    virtual void AddSessionParameter(Audience, const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void RemoveSessionParameter(Audience, const std::string& /*key*/) {}
    virtual void ResetSessionParameters(Audience) {}
};

}  // namespace Qelt
