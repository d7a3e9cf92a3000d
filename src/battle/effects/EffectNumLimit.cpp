/*
 * Decides whether a projectile may show hit effects while many others do. All projectiles share
 * one list of places. A check first drops holders that are gone or inactive. The newcomer then
 * takes a free place, displaces the lowest-ranked holder or is refused.
 */
#include "battle/effects/EffectNumLimit.h"

#include <algorithm>

#include "base/Immortal.h"
#include "battle/effects/TSEffect1.h"
#include "core/log/D.h"
#include "core/quality/GameQuality.h"

namespace Game::Effect {

namespace {

struct RelationEffLimitData {
    int priority = 0;
    int targetCmp = 0;
    Ref<TSEffect1> projectile;

    bool Outranks(const RelationEffLimitData& other) const {
        // Priority 2 outranks priority 1 whatever the camps. At equal priority the lower camp
        // number wins, and full equality outranks in neither direction.
        return priority != other.priority ? priority > other.priority : targetCmp < other.targetCmp;
    }
};

struct HitEffectPlaces {
    // Read once on construction, so a later change of quality does not alter the limit.
    const size_t limit = Qelt::GameQuality::GetDefaultQuality() <= 2 ? 10 : 20;
    /// The projectiles that count towards the limit, the oldest first.
    std::vector<RelationEffLimitData> held;
};
Immortal<HitEffectPlaces> gHitEffectPlaces;

}  // namespace

bool EffectNumLimit::CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect) {
    if (!target) {
        Qelt::D::Error("null Target!!!");
        return true;
    }
    const EffectTarget::Facts facts = target->FactsForEffects();
    if (facts.isOfIdleBattle) return true;

    auto& [limit, held] = *gHitEffectPlaces;
    const RelationEffLimitData newcomer{effect.Priority, facts.camp, effect.Effect()};
    // Runs backwards, so that erasing an entry shifts only entries that were already checked.
    for (size_t index = held.size(); index-- > 0;) {
        const Ref<TSEffect1> holder = held[index].projectile;
        if (holder == newcomer.projectile) return true;
        if (!holder || !holder->EffectRelation().IsActive()) held.erase(held.begin() + std::ptrdiff_t(index));
    }

    if (held.size() >= limit) {
        // If several projectiles rank lowest, this finds the oldest.
        const auto weakest = std::ranges::max_element(held, &RelationEffLimitData::Outranks);
        // On a full tie the newcomer wins and the oldest holder gives way.
        if (weakest->Outranks(newcomer)) return false;
        // The projectile cannot be null here, because the loop above removed such entries.
        weakest->projectile->EffectRelation().RelationObjShowActivity(false);
        held.erase(weakest);
    }
    held.push_back(newcomer);
    return true;
}

}  // namespace Game::Effect
