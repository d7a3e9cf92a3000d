#pragma once

#include "engine/object/CallbackList.h"

namespace Qelt {

/// Switches for developer features, which the entrance service sets by its member "flag_debug". The game neither
/// initialises nor reads them.
class DebugFlag {
public:
    /// Always on, whatever is set.
    static bool Debug() { return true; }
    static void SetDebug(bool /*on*/) {}

    static inline bool Dev = false;
    /// Whether downloadable content is taken from this machine.
    static inline bool DlcLocal = false;

    /// Switches on the flags that the entrance's last answer names, and none off.
    static void Initilize();
    /// Raised at the end of `Initilize`.
    static CallbackList<>& OnComplete();
};

}  // namespace Qelt
