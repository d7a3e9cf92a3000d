#pragma once

#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/object/Callback.h"

class SceneObject;

namespace Game::Effect {

/// The hit effects of a projectile, which are separate effects. Each time the projectile arrives, the next hit effect
/// is shown.
class TSEffectRelation : public TSEffectBase {
public:
    using Loader = Callback<int /*relationEffectId*/, TSEffect1&>;

    using TSEffectBase::TSEffectBase;

    /// The number of hit effects that the projectile needs. Most moves set this number when they start.
    int relationCount = 1;
    /// If too many hit effects are visible, those with higher priorities are kept.
    int Priority = 0;

    /// Adds a hit effect and hides it. `priority` also applies to the hit effects that were added before.
    void SetRelationObj(const Ref<TSEffect1>& relation, int priority);
    /// Sets the callback that creates a hit effect. The next start of the projectile calls it `relationCount` times.
    void SetRelationObjAction(Loader loader) { relationAction_ = std::move(loader); }
    void OnLoadRelationRes();

    /// Shows the next hit effect at the projectile's position. If `resetPos` is true and `FlyType` is `LINE`, `CURVE`,
    /// `CIRCLE` or `EJECTION`, also attaches it to the target.
    void OnShowRelationRes(bool resetPos);
    void OnSetPos(const Ref<TSEffect1>& relation, const Ref<SceneObject>& target);
    void RelationObjShowActivity(bool active);
    /// True if any hit effect is active.
    bool IsActive() const;
    void Clear() override;

private:
    Ref<SceneObject> Carrier() const;

    Loader relationAction_;
    std::vector<Ref<TSEffect1>> relationObjList_;
    /// The index of the next hit effect.
    size_t showRelationCount_ = 0;
};

}  // namespace Game::Effect
