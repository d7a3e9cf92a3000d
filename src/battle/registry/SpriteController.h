#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle/registry/Roster.h"
#include "battle/units/SpriteEnums.h"

class SpriteData;

/// The units of one camp. Each is in one place, once: on the field, fallen and waiting for its army's recovery, or in
/// the pool. The searches go by ground distance, and of two equal answers give the one that the roster lists first.
class SpriteController {
public:
    using Units = std::vector<Ref<TActor>>;

    /// Named, placed under its camp's root and, unless it is of the idle battle, on the field; but not started.
    std::shared_ptr<TActor> CreateSprite(const std::shared_ptr<SpriteData>& data);
    /// Takes the unit of that kind which was pooled last. Without one: null, or with `create` a new one.
    std::shared_ptr<TActor> GetIdleSprite(int type, bool create);
    /// With `isRemove` the unit is hidden and leaves the field.
    std::shared_ptr<TActor> GetActiveSprite(int type, int id, bool isRemove);
    /// Puts the unit on the field, from wherever it was.
    void UpdateActiveSprite(TActor& actor, int type, int id);
    /// Hides the unit and takes it off the field. A soldier of the board stays with his army; any other joins the pool.
    void SetIdleSprite(TActor& actor);
    /// The unit leaves every list.
    void Remove(TActor& actor);
    /// The fallen of the board are on the field again, and nothing comes any more of what the pooled had begun.
    void RevoceryIdleSprite();
    /// All units halt and join the pool.
    void RevoceryActiveSprite();
    /// Disposes of the pooled units of kinds that are not on the field, and so of pictures that nobody needs.
    void DropIdleKinds();
    /// Disposes of all units.
    void PurgeSprite();
    int FindActiveSpriteCount() const { return active_.Count(); }
    std::span<const Roster::Entry> OnField() { return active_.Entries(); }
    /// It is alive and shown.
    static bool IsCandidate(const TActor& unit);

    // An area lists who was placed in it, living or not.
    void AddAreaSprite(SoliderAreaEnum area, TActor& actor) { areas_[area].emplace_back(actor); }
    void RemoveAreaSprite(TActor& actor);
    void ClearAreaSprite() { areas_.clear(); }
    int FindAreaSpriteCount(SoliderAreaEnum area) const;
    Ref<TActor> FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how) const;
    static Ref<TActor> FindNearestAreaSprite(const TActor& actor, const Units& list);
    static Ref<TActor> FindFarthestAreaSprite(const TActor& actor, const Units& list);
    /// Picks any unit, living or not.
    static Ref<TActor> FindRandomAreaSprite(const Units& list);

    /// The nearest unit that is alive and shown.
    Ref<TActor> FindNearTarget(const TActor& actor);
    /// Any unit within the actor's reach that is alive and shown; without one, the nearest.
    Ref<TActor> FindFirstTarget_LongRange(const TActor& actor);
    /// The first `count` living units in the box that reaches `width` ahead of the actor and `length` to either side.
    Units FindNearTarget(const TActor& actor, float width, float length, int count);
    static bool IsInRectRange(const TActor& attack, const TActor& target, float forwardDistance, float rightDistance);
    /// The first `count` living units in the box around the actor, `width` along x and `length` along z.
    Units FindSurroundRectTarget(const TActor& actor, float width, float length, int count);

private:
    using Owned = std::vector<std::shared_ptr<TActor>>;

    /// Off the field, out of the pool and no longer among the fallen. The caller now keeps it alive.
    std::shared_ptr<TActor> Withdraw(TActor& actor);
    void HaltPool();

    Roster active_;
    Owned fallen_;
    std::map<int, Owned> idle_;
    std::map<SoliderAreaEnum, Units> areas_;
};
