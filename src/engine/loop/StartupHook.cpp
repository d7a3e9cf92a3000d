#include "engine/loop/StartupHook.h"

#include <map>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"

namespace {

using Hooks = std::map<StartupHook::Moment, std::vector<void (*)()>>;

}  // namespace

StartupHook::StartupHook(Moment moment, void (*hook)()) { Immortal<Hooks>()[moment].push_back(hook); }

void StartupHook::RunAll(Moment moment) {
    for (const auto hook : std::exchange(Immortal<Hooks>()[moment], {})) Guard(hook);
}
