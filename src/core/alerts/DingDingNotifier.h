#pragma once

#include <memory>
#include <string>

class WebRequest;

namespace Qelt {

/// Posts news of a build to the team's group chat, through its robot's web hook. Main thread only. The hook's address
/// is a secret and reaches no log; while there is none, nothing is posted.
class DingDingNotifier {
public:
    /// Each text that is not empty takes the place of the configuration's `alert_webhook_url` or `alert_picture_url`.
    static void Initialize(const std::string& url, const std::string& pic);

    /// The running request; null without a web hook.
    static std::shared_ptr<WebRequest> PostNotify(const std::string& jsonData);

    // None of these waits, and a post that fails is lost.
    /// A link to `url`, with the picture.
    static void Notify(const std::string& title, const std::string& msg, const std::string& url);
    /// A link to `url`, with the picture, under the title for packaging.
    static void Notify(const std::string& msg, const std::string& url);
    /// Plain text.
    static void Notify(const std::string& msg);
};

}  // namespace Qelt
