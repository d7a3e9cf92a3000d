/*
 * Tracks one pending answer. `timeout_` has a value only while the wait is open, and `Accept` or
 * `HasFailed`, whichever ends the wait first, empties it.
 */
#include "app/stages/AnswerWatch.h"

#include <utility>

#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "net/link/GameServer.h"

void AnswerWatch::Start(std::string request) {
    request_ = std::move(request);
    timeout_.emplace(Qelt::Localization::LocalizationMgr::Get("LC_MENU_wait_login"));
    failedLastFrame_ = false;
}

bool AnswerWatch::Accept() {
    if (!timeout_) return false;
    timeout_.reset();
    return true;
}

bool AnswerWatch::HasFailed() {
    if (!timeout_) return false;
    const bool linkLost = !GameServer::IsConnected();
    if (!linkLost && !timeout_->HasTimedOut()) return false;
    // `exchange` returns the old value, so the first failing check only sets the flag.
    if (!std::exchange(failedLastFrame_, true)) return false;

    Qelt::D::Error("No answer to {0}: {1}", request_, linkLost ? "the link is lost" : "the server is silent");
    timeout_.reset();
    return true;
}
