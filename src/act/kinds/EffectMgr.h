#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

/// Effects by number, for a host that shows some of its own. No act uses it.
class EffectMgr {
public:
    static constexpr int kNoEffect = -1;

    struct Effect {
        int id = kNoEffect;
        Ref<SceneObject> object = {};
    };

    /// Forgets all effects, and makes a root that survives scene loads. The folder has no effect.
    static void Init(const std::string& effectFolder);
    /// The root that `Init` has made. Nothing is put under it unasked.
    static Ref<SceneObject> EffectRoot();

    /// A new copy of the template. A failure is logged, and uses up no id.
    static Effect LoadEffect(const std::string& assetPath);
    static Ref<SceneObject> GetEffect(int id);
    static void DestroyEffect(int id);
};
