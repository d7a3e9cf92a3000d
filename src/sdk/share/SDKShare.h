#pragma once

#include "sdk/modules/SDKModule.h"
#include "sdk/share/ShareProxy.h"

namespace Qelt {

/// Shares to social networks. Logs each call and forwards it to the platform's provider. This build has no provider, so
/// `cb` is only called in an editor.
class SDKShare : public SDKModule<SDKShare> {
public:
    using Platform = Share::Platform;
    using ResultCode = SDKResultCode;
    using ShareCallBack = Share::Proxy::ShareCallBack;
    using Text = Share::Proxy::Text;

    static constexpr int kOrder = 8;
    static constexpr char kName[] = "SDKShare";

    static void Init(Platform platform, ShareCallBack cb, Text first, Text second, bool debugMode);
    static void ShareText(Platform platform, Text title, Text description, bool flag, ShareCallBack cb, Text contentUrl,
                          Text imageWebUrl, Text userId);
    static void ShareLinkUrl(Platform platform, Text title, Text description, Text url, bool flag, ShareCallBack cb,
                             Text imageWebUrl, Text userId);
    static void ShareImage(Platform platform, Text imagePath, bool flag, ShareCallBack cb, Text message, Text userId);
    static void Request(Platform platform, Text message, ShareCallBack cb, Text title, int actionType, Text objectId,
                        Text listTo, Text listFilters, Text listExcludeIds, int maxRecipients, Text data);
    static void Invite(Platform platform, Text appUrl, Text imageUrl, ShareCallBack cb);
    static void GetFriendsList(Platform platform, ShareCallBack cb);
    static void DoAPI(Platform platform, Text query, int methodType, ShareCallBack cb, Text jsonData);

private:
    using Proxy = Share::Proxy;

    /// Logs the call. In an editor, calls `cb` and returns null. Otherwise returns the platform's provider, or null if
    /// there is none.
    static Proxy* ProviderFor(std::string_view operation, Platform platform, const ShareCallBack& cb);
    static void Ok(const ShareCallBack& cb, Text msg) { cb(ResultCode::OK, msg); }
    static void Error(const ShareCallBack& cb, Text msg) { cb(ResultCode::Error, msg); }
};

}  // namespace Qelt
