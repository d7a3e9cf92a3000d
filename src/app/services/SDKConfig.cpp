#include "app/services/SDKConfig.h"

#include "core/BuildConfig.h"

namespace {

const ConfigKey<std::string> kPoolId("analytics_pool_id", "us-west-2:00000000-0000-0000-0000-000000000000");
const ConfigKey<std::string> kNewUserToken("attribution_new_user_event", "newusr");
const ConfigKey<std::string> kLoginToken("attribution_login_event", "login0");
const ConfigKey<std::string> kPurchaseToken("attribution_purchase_event", "purchs");

}  // namespace

std::string SDKConfig::KinesisData::kinesisPoolId() { return kPoolId.Get(); }

std::string SDKConfig::AdjustTraceEvent::DNU() { return kNewUserToken.Get(); }
std::string SDKConfig::AdjustTraceEvent::Login() { return kLoginToken.Get(); }
std::string SDKConfig::AdjustTraceEvent::Purchase() { return kPurchaseToken.Get(); }
