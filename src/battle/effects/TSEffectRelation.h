#pragma once

#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/object/Callback.h"

class SceneObject;

namespace Game::Effect {

/// The hit effects of a projectile: effects of their own, which take turns to show where it arrives. Nothing ends
/// them but their own clip.
class TSEffectRelation : public TSEffectBase {
public:
    using Loader = Callback<int /*relationEffectId*/, TSEffect1&>;

    using TSEffectBase::TSEffectBase;

    /// How many arrivals one flight has; the move sets it at its start.
    int relationCount = 1;
    /// When there are too many hit effects at once, those with the higher priority are shown.
    int Priority = 0;

    /// Hides `relation` and takes it on. The last priority holds for all.
    void SetRelationObj(const Ref<TSEffect1>& relation, int priority);
    /// The loader is called at the effect's next start, once for each arrival.
    void SetRelationObjAction(Loader loader) { relationAction_ = std::move(loader); }
    void OnLoadRelationRes();

    /// Shows the next hit effect where the projectile is. With `resetPos`, that of a line, curve, circle or chain goes
    /// on to hang on the target.
    void OnShowRelationRes(bool resetPos);
    void OnSetPos(const Ref<TSEffect1>& relation, const Ref<SceneObject>& target);
    void RelationObjShowActivity(bool active);
    /// Whether any hit effect is active.
    bool IsActive() const;
    void Clear() override;

private:
    Ref<SceneObject> Carrier() const;

    Loader relationAction_;
    std::vector<Ref<TSEffect1>> relationObjList_;
    /// The hit effect whose turn it is.
    size_t showRelationCount_ = 0;
};

}  // namespace Game::Effect
