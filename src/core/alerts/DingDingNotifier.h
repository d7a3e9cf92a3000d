#pragma once

#include <memory>
#include <string>

class WebRequest;

namespace Qelt {

/// Posts build notifications to the team's group chat through a web hook; does nothing if there is no web hook. Main
/// thread only. The hook's address is a secret and must not be logged.
class DingDingNotifier {
public:
    /// Arguments that are not empty override `alert_webhook_url` and `alert_picture_url` of the build configuration.
    static void Initialize(const std::string& url, const std::string& pic);

    /// Returns the running request; null if there is no web hook.
    static std::shared_ptr<WebRequest> PostNotify(const std::string& jsonData);

    // The `Notify` functions return before the message is sent, and ignore a failure.

    /// Posts a link to `url` with the configured picture.
    static void Notify(const std::string& title, const std::string& msg, const std::string& url);
    /// Posts a link to `url` with the configured picture and the title "打包" (packaging).
    static void Notify(const std::string& msg, const std::string& url);
    /// Posts plain text.
    static void Notify(const std::string& msg);
};

}  // namespace Qelt
