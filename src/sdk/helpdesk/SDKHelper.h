#pragma once

#include "sdk/helpdesk/HelperProxy.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// Shows the help desk's lists of questions and its conversation. Does nothing without a provider, and this build has
/// none. `configData` must be a JSON object. If it is any other text, the provider gets no configuration.
class SDKHelper : public SDKModule<SDKHelper> {
public:
    using Mode = Helper::Mode;

    static constexpr int kOrder = 4;
    static constexpr char kName[] = "SDKHelper";

    static void Init(Mode mode, const std::string& appkey, const std::string& domainName, const std::string& appid,
                     const std::string& configData, bool debugMode);
    static void Login(Mode mode, const std::string& userID, const std::string& userName, const std::string& userEmail);
    static void Logout(Mode mode);
    static void ShowFAQSection(Mode mode, const std::string& sectionPublishId, const std::string& configData);
    static void ShowSingleFAQ(Mode mode, const std::string& questionPublishId, const std::string& configData);
    static void ShowFAQs(Mode mode, const std::string& configData);
    static void ShowConversation(Mode mode, const std::string& configData);
    static void SetSDKLanguage(Mode mode, const std::string& locale);

private:
    using Proxy = Helper::Proxy;

    /// Calls `call` with the provider and the parsed `configData`. Parses `configData` even if there is no provider, to
    /// log errors.
    static void Forward(Mode mode, const std::string& configData, auto call);
    /// Returns nothing if the text is not a JSON object. Logs an error for all other JSON values except null.
    static Proxy::Config StrToDict(const std::string& text);
};

}  // namespace Qelt
