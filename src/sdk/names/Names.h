#pragma once

#include <array>
#include <memory>

#include "base/Enum.h"
#include "base/Json.h"
#include "engine/object/Callback.h"
#include "engine/web/WebMessages.h"

namespace Zorv {

DESCRIBED_ENUM(NamesEnv, gold, beta, dev);

/// Finds out where the platform's services live, keeps that current, and sends the SDK layer's requests to them. Where
/// the build configuration names no name server, none is asked. Main thread only.
class Names {
public:
    using Env = NamesEnv;

    class ActionClass {
    public:
        virtual ~ActionClass() = default;
        /// The answer's text, or nothing when the request failed.
        virtual void actionRequest(const std::optional<std::string>& req) = 0;
    };

    /// Success, a message, and the answer's text if one came.
    using PFGeneralRequestCallBack = Callback<bool, const std::string&, const std::optional<std::string>&>;

    struct ChatServer {
        bool found = false;
        std::string host;
        int port = 5522;
    };

    /// Seconds between two questions to the name server.
    static constexpr int refreshTime = 1800;
    /// Seconds to wait after each of the first failures in a row.
    static constexpr std::array<int, 4> ConnectDelay = {10, 30, 60, 180};

    /// Starts afresh from the defaults and the answer cached in `savePath`, then asks the name server for as long as
    /// the process lives: every half hour, and sooner after a failure.
    static void Init(const std::string& gameID, const std::string& gameVersion, Env env, const std::string& clientID,
                     const std::string& user, const std::string& savePath);

    /// Attributes are the values that forms are filled with. They include passwords and reach no log.
    static void SetAttribute(const std::string& key, std::string value);
    static std::string GetAttribute(const std::string& key);

    /// Sends a GET; `query` must be escaped already. False, and no completion follows, for a service without an
    /// endpoint.
    static bool PfRequest(const std::string& serverName, const std::string& path,
                          std::shared_ptr<ActionClass> actionClass, const std::string& query);
    /// Posts the attributes that `forms` names. False, and no completion follows, for a service without an endpoint.
    static bool PfRequestPost(const std::string& serverName, const std::string& path,
                              std::shared_ptr<ActionClass> actionClass, const std::vector<std::string>& forms);

    /// Posts to a service; one without an endpoint is reported at once, and by false.
    static bool PFGeneralPostRequest(const std::string& serverName, const std::string& path, const WebFields& form,
                                     PFGeneralRequestCallBack callBack);
    /// Posts to a base address.
    static bool NamesGeneralPostRequest(const std::string& address, const std::string& path, const WebFields& form,
                                        PFGeneralRequestCallBack callBack);

    /// Asks once for the services that are named between commas, by default for all. The endpoints stay as they are.
    static void GetNames(Env env, const std::string& clientID, const std::string& user,
                         PFGeneralRequestCallBack callBack = {}, std::string services = "");
    /// The "servers" object in the answer to the latest `GetNames`; until it comes, what an earlier one received.
    static const Json& ServicesDict();

    static ChatServer GetChatServer();

    static inline bool enableLog = false;
    /// An error line while `enableLog` is on.
    static void Log(const std::string& msg);
};

}  // namespace Zorv
