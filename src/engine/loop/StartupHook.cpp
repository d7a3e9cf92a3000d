#include "engine/loop/StartupHook.h"

#include <map>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"

namespace {

Immortal<std::map<StartupHook::Moment, std::vector<void (*)()>>> Hooks;

}  // namespace

StartupHook::StartupHook(Moment moment, void (*hook)()) { Hooks()[moment].push_back(hook); }

void StartupHook::RunAll(Moment moment) {
    for (const auto hook : std::exchange(Hooks()[moment], {})) Guard(hook);
}
