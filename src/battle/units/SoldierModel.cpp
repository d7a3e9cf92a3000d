/*
 * Gathers the parts of a unit's model from the model and its named children. `Of` looks up all
 * parts first, then checks them in turn and returns the first failure, so a successful result has
 * each required part set.
 */
#include "battle/units/SoldierModel.h"

#include "battle/animation/AutoAnimator.h"
#include "battle/effects/TSEffect1.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/SceneObject.h"

namespace {

// A missing child and a child without the component both give null, so `Of` needs only one test
// for each part.
template <class T>
Ref<T> PartOf(const SceneObject& model, std::string_view childName) {
    const Ref<SceneObject> child = model.Find(childName);
    return child ? child->GetComponentBelow<T>(Among::All) : nullptr;
}

}  // namespace

Result<SoldierModel> SoldierModel::Of(const SceneObject& model) {
    using Game::Effect::TSEffect1;
    using enum SpriteAnimStateEnum;

    const SoldierModel parts{.agent = model.GetComponent<NavigationAgent>(),
                             .animator = PartOf<AutoAnimator>(model, "Anim"),
                             .body = PartOf<SpriteRenderer>(model, "Anim"),
                             .shadow = PartOf<SpriteRenderer>(model, "shadow"),
                             .dieEffect = PartOf<TSEffect1>(model, "Die"),
                             .soliderEffect = PartOf<TSEffect1>(model, "SoliderEff")};
    if (!parts.agent) return Failure{"has no agent"};
    if (!parts.animator || !parts.body) return Failure{"has no \"Anim\" with animator and renderer"};
    if (!parts.shadow) return Failure{"has no \"shadow\" with a renderer"};
    if (!parts.dieEffect) return Failure{"has no \"Die\" with an effect"};

    // This loop must stay below the null checks, because it uses the animator. One missing
    // direction of one state is enough to refuse the model.
    for (const SpriteAnimStateEnum state : {ANIM_STAND, ANIM_MOVE, ANIM_SWING, ANIM_ATTACK}) {
        for (const SpriteDirectionEnum direction : kAllSpriteDirections) {
            if (!parts.animator->HasState(state, direction)) return Failure{"lacks frames for " + EnumName(state)};
        }
    }
    return parts;
}
