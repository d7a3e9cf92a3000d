#pragma once

#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/object/Callback.h"

class SceneObject;

namespace Game::Effect {

/// The hit effects of a projectile: separate effects that are used in turn, one for each arrival. They end with their
/// own clip.
class TSEffectRelation : public TSEffectBase {
public:
    using Loader = Callback<int /*relationEffectId*/, TSEffect1&>;

    using TSEffectBase::TSEffectBase;

    /// The number of arrivals of one flight. Set by the move at its start.
    int relationCount = 1;
    /// If there are too many hit effects, those with higher priorities are shown.
    int Priority = 0;

    /// Adds a hit effect and hides it. `priority` replaces that of earlier calls.
    void SetRelationObj(const Ref<TSEffect1>& relation, int priority);
    /// At the effect's next start, the loader is called once for each arrival.
    void SetRelationObjAction(Loader loader) { relationAction_ = std::move(loader); }
    void OnLoadRelationRes();

    /// Shows the next hit effect at the projectile's position. With `resetPos`, the hit effect of a line, curve, circle
    /// or chain is attached to the target.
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
