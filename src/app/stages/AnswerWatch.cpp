#include "app/stages/AnswerWatch.h"

#include <utility>

#include "core/log/D.h"
#include "engine/loop/Time.h"
#include "net/link/GameServer.h"

void AnswerWatch::Start(std::string request) {
    request_ = std::move(request);
    startTime_ = Time::TickMilliseconds();
    waiting_ = true;
    lastChance_ = false;
}

bool AnswerWatch::Accept() { return std::exchange(waiting_, false); }

bool AnswerWatch::GivesUp() {
    if (!waiting_) return false;
    const bool linkLost = !GameServer::IsConnected();
    if (!linkLost && Time::TickMilliseconds() - startTime_ <= kTimeoutMilliseconds) return false;
    if (!std::exchange(lastChance_, true)) return false;

    Qelt::D::Error("No answer to {0}: {1}", request_, linkLost ? "the link is lost" : "the server is silent");
    waiting_ = false;
    return true;
}
