#include "sdk/log/ZorvLogManager.h"

#include "base/Immortal.h"
#include "sdk/device/Foundation.h"

namespace Zorv {

namespace {

struct Events {
    ZorvLogManager::Event log;
    ZorvLogManager::Event error;
};
Immortal<Events> gEvents;

}  // namespace

void ZorvLogManager::Event::Add(RespondsToLog handler) {
    const std::lock_guard lock(mutex_);
    handlers_.Add(std::move(handler));
}

void ZorvLogManager::Event::Remove(const RespondsToLog& handler) {
    const std::lock_guard lock(mutex_);
    handlers_.Remove(handler);
}

void ZorvLogManager::Event::Raise(const std::string& msg) {
    if (!Foundation::DebugLogEnable("ZorvLogManager")) return;
    std::unique_lock lock(mutex_);
    const std::vector<RespondsToLog> handlers = handlers_.Snapshot();
    lock.unlock();
    for (const RespondsToLog& handler : handlers) Guard([&] { handler(msg); });
}

ZorvLogManager::Event& ZorvLogManager::respondstoLogEvent() { return gEvents->log; }
ZorvLogManager::Event& ZorvLogManager::respondstoLogErrorEvent() { return gEvents->error; }

void ZorvLogManager::Log(const std::string& msg) { respondstoLogEvent().Raise(msg); }
void ZorvLogManager::LogError(const std::string& msg) { respondstoLogErrorEvent().Raise(msg); }

}  // namespace Zorv
