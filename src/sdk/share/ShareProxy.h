#pragma once

#include "base/Enum.h"
#include "sdk/modules/ProxyBase.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt::Share {

DESCRIBED_ENUM(Platform, Facebook = 1, GooglePlay, WeiXin, QQ, WeiBo);

/// The base of the providers that share to a social network. Each provider defines the meaning of the arguments.
class Proxy : public ProxyBase<Proxy, Platform> {
public:
    using ShareCallBack = Callback<SDKResultCode, const std::string& /*msg*/>;
    using Text = const std::string&;

    virtual void Init(ShareCallBack /*cb*/, Text /*first*/, Text /*second*/, bool /*debugMode*/) {}
    virtual void ShareText(Text /*title*/, Text /*description*/, bool /*flag*/, ShareCallBack /*cb*/,
                           Text /*contentUrl*/, Text /*imageWebUrl*/, Text /*userId*/) {}
    virtual void ShareLinkUrl(Text /*title*/, Text /*description*/, Text /*url*/, bool /*flag*/, ShareCallBack /*cb*/,
                              Text /*imageWebUrl*/, Text /*userId*/) {}
    virtual void ShareImage(Text /*imagePath*/, bool /*flag*/, ShareCallBack /*cb*/, Text /*message*/,
                            Text /*userId*/) {}
    virtual void Request(Text /*message*/, ShareCallBack /*cb*/, Text /*title*/, int /*actionType*/, Text /*objectId*/,
                         Text /*listTo*/, Text /*listFilters*/, Text /*listExcludeIds*/, int /*maxRecipients*/,
                         Text /*data*/) {}
    virtual void Invite(Text /*appUrl*/, Text /*imageUrl*/, ShareCallBack /*cb*/) {}
    virtual void GetFriendsList(ShareCallBack /*cb*/) {}
    virtual void DoAPI(Text /*query*/, int /*methodType*/, ShareCallBack /*cb*/, Text /*jsonData*/) {}

protected:
    using ProxyBase::ProxyBase;
};

}  // namespace Qelt::Share
