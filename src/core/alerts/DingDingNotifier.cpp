/*
 * Builds chat messages as JSON and posts them to a web hook. The `Notify` overloads all end in
 * `PostNotify`, which looks up the address for each message and drops the message if the address
 * is empty. Addresses from `Initialize` are shared state and take precedence over the
 * configuration.
 */
#include "core/alerts/DingDingNotifier.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Json.h"
#include "core/BuildConfig.h"
#include "engine/web/WebRequest.h"

namespace Qelt {

namespace {

const ConfigKey<std::string> kWebHook("alert_webhook_url", "", ConfigKeys::WebAddressRule);
const ConfigKey<std::string> kPicture("alert_picture_url", "", ConfigKeys::WebAddressRule);

/// The addresses that were passed to `Initialize`.
struct AlertAddresses {
    // Without a value, the configuration key applies. A stored value is never empty, because
    // `Initialize` skips empty arguments.
    std::optional<std::string> webHook;
    std::optional<std::string> picture;
};
Immortal<AlertAddresses> gAlertAddresses;

std::string DingDingUrl() { return gAlertAddresses->webHook.value_or(kWebHook.Get()); }
std::string DingDingPic() { return gAlertAddresses->picture.value_or(kPicture.Get()); }

}  // namespace

void DingDingNotifier::Initialize(const std::string& url, const std::string& pic) {
    // Each argument counts separately: a later call with an empty `pic` keeps the earlier picture.
    if (!url.empty()) gAlertAddresses->webHook = url;
    if (!pic.empty()) gAlertAddresses->picture = pic;
}

std::shared_ptr<WebRequest> DingDingNotifier::PostNotify(const std::string& jsonData) {
    const std::string url = DingDingUrl();
    if (url.empty()) return nullptr;
    return WebRequest::Send(WebQuery::Post(url, AsBytes(jsonData), "application/json"));
}

void DingDingNotifier::Notify(const std::string& title, const std::string& msg, const std::string& url) {
    const Json link = Json::Members{{"text", msg}, {"title", title}, {"picUrl", DingDingPic()}, {"messageUrl", url}};
    PostNotify(Json(Json::Members{{"msgtype", "link"}, {"link", link}}).ToString());
}

void DingDingNotifier::Notify(const std::string& msg, const std::string& url) { Notify("打包", msg, url); }

void DingDingNotifier::Notify(const std::string& msg) {
    // Doubled braces stand for literal ones, and `Json(msg)` adds the quotes and escapes. The
    // message hi becomes {"msgtype": "text", "text": {"content": "hi"}}.
    PostNotify(Format(R"({{"msgtype": "text", "text": {{"content": {0}}}}})", Json(msg)));
}

}  // namespace Qelt
