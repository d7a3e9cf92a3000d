#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle/registry/Roster.h"
#include "battle/units/SpriteEnums.h"

class SpriteData;

/// The units of one camp. Each unit is in at most one list: on the field, fallen (until its army recovers), or pooled
/// for reuse. Searches compare distances on the ground; of equally near units they return the first in the roster.
class SpriteController {
public:
    using Units = std::vector<Ref<TActor>>;

    /// Returns a named unit below its camp's root, not started yet. It is on the field unless it is of the idle battle.
    std::shared_ptr<TActor> CreateSprite(const std::shared_ptr<SpriteData>& data);
    /// Takes the last pooled unit of the kind. If there is none, returns a new unit with `create`, else null.
    std::shared_ptr<TActor> GetIdleSprite(int type, bool create);
    /// With `isRemove` the unit is also hidden and removed from the field.
    std::shared_ptr<TActor> GetActiveSprite(int type, int id, bool isRemove);
    /// Moves the unit from any list to the field.
    void UpdateActiveSprite(TActor& actor, int type, int id);
    /// Hides the unit and removes it from the field. Units of an army on the board wait for its recovery; others are
    /// pooled.
    void SetIdleSprite(TActor& actor);
    /// Removes the unit from every list.
    void Remove(TActor& actor);
    /// Moves the fallen units of the board back to the field, and halts the pooled ones.
    void RevoceryIdleSprite();
    /// Halts and pools all units on the field. Units of an army on the board count as fallen instead.
    void RevoceryActiveSprite();
    /// Disposes of pooled units whose kind is not on the field, which allows their pictures to be unloaded.
    void DropIdleKinds();
    /// Disposes of all units.
    void PurgeSprite();
    int FindActiveSpriteCount() const { return active_.Count(); }
    std::span<const Roster::Entry> OnField() { return active_.Entries(); }
    /// True if the unit is alive and visible.
    static bool IsCandidate(const TActor& unit);

    // An area lists the units that were placed in it, including dead ones.
    void AddAreaSprite(SoliderAreaEnum area, TActor& actor) { areas_[area].emplace_back(actor); }
    void RemoveAreaSprite(TActor& actor);
    void ClearAreaSprite() { areas_.clear(); }
    int FindAreaSpriteCount(SoliderAreaEnum area) const;
    Ref<TActor> FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how) const;
    static Ref<TActor> FindNearestAreaSprite(const TActor& actor, const Units& list);
    static Ref<TActor> FindFarthestAreaSprite(const TActor& actor, const Units& list);
    /// May return a dead unit.
    static Ref<TActor> FindRandomAreaSprite(const Units& list);

    /// Returns the nearest candidate.
    Ref<TActor> FindNearTarget(const TActor& actor);
    /// Returns a random candidate within the actor's reach, or the nearest one if none is.
    Ref<TActor> FindFirstTarget_LongRange(const TActor& actor);
    /// Returns the first `count` candidates in a box: `width` ahead of the actor, `length` to each side.
    Units FindNearTarget(const TActor& actor, float width, float length, int count);
    static bool IsInRectRange(const TActor& attack, const TActor& target, float forwardDistance, float rightDistance);
    /// Returns the first `count` candidates in the box around the actor, `width` along x and `length` along z.
    Units FindSurroundRectTarget(const TActor& actor, float width, float length, int count);

private:
    using Owned = std::vector<std::shared_ptr<TActor>>;

    /// Removes the unit from the field, the fallen and the pool. The result may be its last owner.
    std::shared_ptr<TActor> RemoveFromLists(TActor& actor);
    void HaltPool();

    Roster active_;
    Owned fallen_;
    std::map<int, Owned> idle_;
    std::map<SoliderAreaEnum, Units> areas_;
};
