/*
 * Turns on a flag for each keyword found anywhere in the server's value, then calls the listeners,
 * so they read flags already set.
 */
#include "developer/flags/DebugFlag.h"

#include "base/Immortal.h"
#include "core/entrance/Entrance.h"

namespace Qelt {

void DebugFlag::Initilize() {
    const std::string flags = Entrance::GetEntranceInfo("flag_debug");
    if (flags.find("dev") != std::string::npos) Dev = true;
    if (flags.find("dlc_local") != std::string::npos) DlcLocal = true;
    OnComplete().Invoke();
}

CallbackList<>& DebugFlag::OnComplete() {
    static Immortal<CallbackList<>> listeners;
    return *listeners;
}

}  // namespace Qelt
