#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/registry/SpriteConfig.h"
#include "battle/units/SpriteEnums.h"
#include "engine/object/Ref.h"
#include "foundation/config/Row.h"

class TActor;
class TBaseArmyFormation;

namespace Cfg::G {
struct CArmyCfg;
}

/// Who a unit is, and the numbers that it fights with.
class SpriteData {
public:
    using ArmyRow = Cfg::Row<Cfg::G::CArmyCfg>;

    /// A soldier of that row with its skills and all ten attributes; only the enemy's camp gets the enemy's template.
    /// A speed or distance with which nobody could fight is reported and replaced.
    static std::shared_ptr<SpriteData> FromRow(ArmyRow row, SpriteCampEnum camp);

    SpriteData(int type, SpriteCampEnum camp);

    /// By the ids of `SpriteConfig`; 0 for one that was never set.
    float GetAttribute(int type) const;
    void SetAttribute(int type, float value);
    bool IsOfIdleBattle() const { return FakeType != Game::Level::FakeTypeEnum::NONE; }
    /// Forgets identity, army and attributes.
    void Dispose();

    /// Counts up from 1001.
    int Id;
    /// One of the kinds in `SpriteConfig`.
    int SpriteType;
    SpriteCampEnum SpriteCamp;
    bool IsDie = false;
    /// While it flies or flashes it strikes nobody and nobody takes it on, though a stray blow still hurts.
    bool IsPrewareNoAttack = false;
    Game::Level::FakeTypeEnum FakeType{};
    Game::Level::FakeSoliderTypeEnum FakeSoliderType{};
    SoliderAreaEnum AreaType{};
    /// The unit's row on the soldier grid.
    int Row = 0;
    /// The unit's column on the soldier grid.
    int Col = 0;
    /// Empty for enemies, and for a unit that waits in the pool.
    Ref<TBaseArmyFormation> Army;
    ArmyRow ArmyTable;
    /// A row of the skill table; below 1 for none.
    int commonAttackId = 0;
    /// A row of the skill table; below 1 for none.
    int skillId = 0;
    std::string PrefabPath;
    /// Tells the units of the idle battle apart.
    std::string FakeFlag;
    // Free for others' use; whom the unit fights is known to its `SpriteFightComp`.
    Ref<TActor> TargetSprite;
    int ModelId = 0;

private:
    std::vector<std::pair<int, float>> attributes_;
};
