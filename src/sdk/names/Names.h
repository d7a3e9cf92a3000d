#pragma once

#include <array>
#include <memory>

#include "base/Enum.h"
#include "base/Json.h"
#include "engine/object/Callback.h"
#include "engine/web/WebMessages.h"

namespace Zorv {

DESCRIBED_ENUM(NamesEnv, gold, beta, dev);

/// Requests the endpoints of the platform's services from the name server, keeps them up to date, and sends requests to
/// these services. Contacts a name server only if the build configuration contains one. Main thread only.
class Names {
public:
    using Env = NamesEnv;

    class ActionClass {
    public:
        virtual ~ActionClass() = default;
        /// Called with the answer's text; with nothing if the request failed.
        virtual void actionRequest(const std::optional<std::string>& req) = 0;
    };

    using PFGeneralRequestCallBack =
        Callback<bool /*success*/, const std::string& /*message*/, const std::optional<std::string>& /*answer*/>;

    struct ChatServer {
        bool found = false;
        std::string host;
        int port = 5522;
    };

    /// Seconds between two regular requests to the name server.
    static constexpr int refreshTime = 1800;
    /// Seconds to wait before the first, second, third and fourth retry.
    static constexpr std::array<int, 4> ConnectDelay = {10, 30, 60, 180};

    /// Resets the attributes, and sets the endpoints to the defaults. If a name server is configured, then loads the
    /// endpoints that are cached in the folder `savePath`, if there are any, and starts to request the current
    /// endpoints regularly.
    static void Init(const std::string& gameID, const std::string& gameVersion, Env env, const std::string& clientID,
                     const std::string& user, const std::string& savePath);

    // Attributes are the values that `PfRequestPost` sends as form fields. They may be credentials and must not be
    // logged.

    static void SetAttribute(const std::string& key, std::string value);
    static std::string GetAttribute(const std::string& key);

    /// Sends a GET request. `query` must be escaped. If the service has no endpoint, returns false and never calls
    /// `actionClass`.
    static bool PfRequest(const std::string& serverName, const std::string& path,
                          std::shared_ptr<ActionClass> actionClass, const std::string& query);
    /// Posts the attributes listed in `forms`. If the service has no endpoint, returns false and never calls
    /// `actionClass`.
    static bool PfRequestPost(const std::string& serverName, const std::string& path,
                              std::shared_ptr<ActionClass> actionClass, const std::vector<std::string>& forms);

    /// Posts to a service. If the service has no endpoint, calls `callBack` immediately and returns false.
    static bool PFGeneralPostRequest(const std::string& serverName, const std::string& path, const WebFields& form,
                                     PFGeneralRequestCallBack callBack);
    /// Posts to the URL `address` + `path`.
    static bool NamesGeneralPostRequest(const std::string& address, const std::string& path, const WebFields& form,
                                        PFGeneralRequestCallBack callBack);

    /// Requests the endpoints of `services` from the name server once, and stores them for `ServicesDict`. The names in
    /// `services` are separated by commas; an empty text requests the default services. Does not change the endpoints
    /// that the other functions use.
    static void GetNames(Env env, const std::string& clientID, const std::string& user,
                         PFGeneralRequestCallBack callBack = {}, std::string services = "");
    /// The "servers" object of the name server's answer to `GetNames`; JSON null before the first answer.
    static const Json& ServicesDict();

    static ChatServer GetChatServer();

    static inline bool enableLog = false;
    /// Logs `msg` as an error if `enableLog` is on.
    static void Log(const std::string& msg);
};

}  // namespace Zorv
