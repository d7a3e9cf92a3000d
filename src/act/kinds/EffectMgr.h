#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

/// Effects by id, for a host that shows its own effects. Not used by acts.
class EffectMgr {
public:
    static constexpr int kNoEffect = -1;

    struct Effect {
        int id = kNoEffect;
        Ref<SceneObject> object = {};
    };

    /// Removes all effects from the list and creates a root that survives scene changes. Ignores `effectFolder`.
    static void Init(const std::string& effectFolder);
    /// The root that `Init` created. New effects are not placed below it.
    static Ref<SceneObject> EffectRoot();

    /// Creates a copy of the template. If that fails, logs an error and uses no id.
    static Effect LoadEffect(const std::string& assetPath);
    static Ref<SceneObject> GetEffect(int id);
    static void DestroyEffect(int id);
};
