#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

/// Creates effects and finds them by id. The acts do not use this class.
class EffectMgr {
public:
    static constexpr int kNoEffect = -1;

    struct Effect {
        int id = kNoEffect;
        Ref<SceneObject> object = {};
    };

    /// Removes all effects from the list, without destroying them. Creates a root that survives scene changes. Ignores
    /// `effectFolder`.
    static void Init(const std::string& effectFolder);
    /// Returns the object that `Init` created. New effects are not its children.
    static Ref<SceneObject> EffectRoot();

    /// Creates a copy of the template. If that fails, logs an error and returns an `Effect` with the id `kNoEffect`.
    static Effect LoadEffect(const std::string& assetPath);
    static Ref<SceneObject> GetEffect(int id);
    static void DestroyEffect(int id);
};
