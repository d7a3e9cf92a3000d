/*
 * Collects start-up functions by moment as `StartupHook` objects are constructed, and runs those
 * of one moment on request.
 */
#include "engine/loop/StartupHook.h"

#include <map>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"

namespace {

Immortal<std::map<StartupHook::Moment, std::vector<void (*)()>>> gStartupHooks;

}  // namespace

StartupHook::StartupHook(Moment moment, void (*hook)()) { (*gStartupHooks)[moment].push_back(hook); }

void StartupHook::RunAll(Moment moment) {
    // The list is taken out of the map first, so a second call for the same moment does not repeat
    // these hooks.
    for (const auto hook : std::exchange((*gStartupHooks)[moment], {})) Guard(hook);
}
