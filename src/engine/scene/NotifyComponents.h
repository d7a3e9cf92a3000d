/*
 * Broadcasts one callback, with the same arguments for each component.
 */
#pragma once

#include "base/Guard.h"
#include "engine/scene/Scenes.h"

/// Calls `callback` on all running components.
template <class... Arguments>
void NotifyComponents(void (Component::*callback)(Arguments...), Arguments... arguments) {
    for (const Ref<Component>& component : Scenes::RunningComponents()) {
        // An earlier callback may have destroyed or stopped this component.
        if (component && component->IsRunning()) Guard([&] { (*component.*callback)(arguments...); });
    }
}
