#pragma once

#include "sdk/helpdesk/HelperProxy.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// The help desk, with its pages of questions and its conversation. This build has no provider for it, and without one
/// nothing happens. `configData` is a JSON object; for any other text the provider gets no configuration.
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

    /// The configuration is read, and its fault logged, also when there is no provider to `call`.
    static void Forward(Mode mode, const std::string& configData, auto call);
    /// Only a JSON value that is no object is worth an error line.
    static Proxy::Config StrToDict(const std::string& text);
};

}  // namespace Qelt
