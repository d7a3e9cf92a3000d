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

/// The identity and the attributes of a unit.
class SpriteData {
public:
    using ArmyRow = Cfg::Row<Cfg::G::CArmyCfg>;

    /// Returns the data of a unit, with the skills and attributes of the table row. `CAMP_ENEMY` selects the row's
    /// enemy model, every other camp the player's model. Logs an error and uses a default if a speed, an attack range
    /// or the attack interval is invalid.
    static std::shared_ptr<SpriteData> FromRow(ArmyRow row, SpriteCampEnum camp);

    SpriteData(int type, SpriteCampEnum camp);

    /// `type` is an attribute's id in `SpriteConfig`. Returns 0 if the attribute is not set.
    float GetAttribute(int type) const;
    void SetAttribute(int type, float value);
    bool IsOfIdleBattle() const { return FakeType != Game::Level::FakeTypeEnum::NONE; }
    /// Clears the identity, the army and the attributes.
    void Dispose();

    /// Unique for each `SpriteData`.
    int Id;
    /// One of the kinds in `SpriteConfig`.
    int SpriteType;
    SpriteCampEnum SpriteCamp;
    bool IsDie = false;
    /// True while the unit flies or teleports in its first move of a fight. Such a unit can be hurt, but it does not
    /// attack, and units in `FollowState` do not attack it.
    bool IsPrewareNoAttack = false;
    Game::Level::FakeTypeEnum FakeType{};
    Game::Level::FakeSoliderTypeEnum FakeSoliderType{};
    SoliderAreaEnum AreaType{};
    /// The grid row where a soldier of the board was created. Used only in the name of the scene object.
    int Row = 0;
    /// The grid column where a soldier of the board was created. Used only in the name of the scene object.
    int Col = 0;
    /// Set only for the soldiers of the player's armies.
    Ref<TBaseArmyFormation> Army;
    ArmyRow ArmyTable;
    /// The row id in the skill table. Below 1 if the unit has no common attack.
    int commonAttackId = 0;
    /// The row id in the skill table. Below 1 if the unit has no special skill.
    int skillId = 0;
    std::string PrefabPath;
    /// Identifies a unit of the idle battle.
    std::string FakeFlag;
    // The next two fields are not used. The target of a unit is `SpriteFightComp::target`.

    Ref<TActor> TargetSprite;
    int ModelId = 0;

private:
    std::vector<std::pair<int, float>> attributes_;
};
