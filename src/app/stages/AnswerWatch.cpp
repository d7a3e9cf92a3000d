#include "app/stages/AnswerWatch.h"

#include <utility>

#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "net/link/GameServer.h"

void AnswerWatch::Start(std::string request) {
    request_ = std::move(request);
    waiting_.emplace(Qelt::Localization::LocalizationMgr::Get("LC_MENU_wait_login"));
    lastChance_ = false;
}

bool AnswerWatch::Accept() {
    if (!waiting_) return false;
    waiting_.reset();
    return true;
}

bool AnswerWatch::GivesUp() {
    if (!waiting_) return false;
    const bool linkLost = !GameServer::IsConnected();
    if (!linkLost && !waiting_->RunsOut()) return false;
    if (!std::exchange(lastChance_, true)) return false;

    Qelt::D::Error("No answer to {0}: {1}", request_, linkLost ? "the link is lost" : "the server is silent");
    waiting_.reset();
    return true;
}
