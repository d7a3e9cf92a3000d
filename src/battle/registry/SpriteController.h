#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle/registry/Roster.h"
#include "battle/units/SpriteEnums.h"

class SpriteData;

/// The units of one camp. Each unit is in at most one of three lists: on the battlefield, fallen (until its army is
/// revived), or in the pool for reuse. Searches ignore the height. If several units are equally near, a search returns
/// the first of them in the list.
class SpriteController {
public:
    using Units = std::vector<Ref<TActor>>;

    /// Returns a pooled or new unit, as a child of the camp's root object. The caller must call `Init` and `Startup` of
    /// the unit. The unit is added to the battlefield, unless it belongs to the idle battle.
    std::shared_ptr<TActor> CreateSprite(const std::shared_ptr<SpriteData>& data);
    /// Removes a unit of this kind from the pool and returns it. If the pool has none, returns a new unit if `create`
    /// is true, else null.
    std::shared_ptr<TActor> GetIdleSprite(int type, bool create);
    /// Returns a unit on the battlefield, or null. With `isRemove`, also hides the unit and removes it from the
    /// battlefield.
    std::shared_ptr<TActor> GetActiveSprite(int type, int id, bool isRemove);
    /// Moves the unit from any list to the battlefield.
    void UpdateActiveSprite(TActor& actor, int type, int id);
    /// Hides the unit and removes it from the battlefield. A unit of an army on the board is added to the fallen units,
    /// any other unit to the pool.
    void SetIdleSprite(TActor& actor);
    /// Removes the unit from every list.
    void Remove(TActor& actor);
    /// Moves the fallen units back to the battlefield, and calls `Halt` for each pooled unit.
    void RevoceryIdleSprite();
    /// Removes all units from the battlefield. Units of an army on the board are added to the fallen units. The others
    /// are halted and added to the pool.
    void RevoceryActiveSprite();
    /// Destroys the pooled units of each kind that is not on the battlefield, to free their memory.
    void DropIdleKinds();
    void PurgeSprite();
    int FindActiveSpriteCount() const { return active_.Count(); }
    std::span<const Roster::Entry> OnField() { return active_.Entries(); }
    /// True if the unit is alive and visible.
    static bool IsCandidate(const TActor& unit);

    // Each `SoliderAreaEnum` has a list of the units that were placed in this area. The lists include dead units.

    void AddAreaSprite(SoliderAreaEnum area, TActor& actor) { areas_[area].emplace_back(actor); }
    void RemoveAreaSprite(TActor& actor);
    void ClearAreaSprite() { areas_.clear(); }
    int FindAreaSpriteCount(SoliderAreaEnum area) const;
    Ref<TActor> FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how) const;
    static Ref<TActor> FindNearestAreaSprite(const TActor& actor, const Units& list);
    static Ref<TActor> FindFarthestAreaSprite(const TActor& actor, const Units& list);
    /// May return a dead unit.
    static Ref<TActor> FindRandomAreaSprite(const Units& list);

    /// Returns the nearest unit that is alive and visible (a candidate).
    Ref<TActor> FindNearTarget(const TActor& actor);
    /// Returns a random candidate in the attack range of `actor`. If there is none in range, returns the nearest one.
    Ref<TActor> FindFirstTarget_LongRange(const TActor& actor);
    /// Returns the first `count` candidates in a box ahead of the actor, or all of them if `count` is 0. The box
    /// extends `width` forward and `length` to each side.
    Units FindNearTarget(const TActor& actor, float width, float length, int count);
    static bool IsInRectRange(const TActor& attack, const TActor& target, float forwardDistance, float rightDistance);
    /// Returns the first `count` candidates in a box around the actor, or all of them if `count` is 0. The box measures
    /// `width` along x and `length` along z.
    Units FindSurroundRectTarget(const TActor& actor, float width, float length, int count);

private:
    using Owned = std::vector<std::shared_ptr<TActor>>;

    /// Removes the unit from the battlefield, the fallen units and the pool. The returned pointer may be the unit's
    /// last owner.
    std::shared_ptr<TActor> RemoveFromLists(TActor& actor);
    void HaltPool();

    Roster active_;
    Owned fallen_;
    std::map<int, Owned> idle_;
    std::map<SoliderAreaEnum, Units> areas_;
};
