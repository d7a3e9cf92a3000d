#pragma once

#include "engine/object/CallbackList.h"

namespace Qelt {

/// Switches for developer features. The server sends them as the value "flag_debug". Only the developers' scene
/// `MapTools` initialises them, and the game does not read them.
class DebugFlag {
public:
    static bool Debug() { return true; }
    static void SetDebug(bool /*on*/) {}

    static inline bool Dev = false;
    /// Requests that downloadable content is read from this machine.
    static inline bool DlcLocal = false;

    /// Reads the last "flag_debug" that the entrance service has sent. Sets flags to true, but never back to false.
    static void Initilize();
    /// Raised at the end of `Initilize`.
    static CallbackList<>& OnComplete();
};

}  // namespace Qelt
