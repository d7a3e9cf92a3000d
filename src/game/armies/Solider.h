#pragma once

#include <string>

#include "foundation/config/Row.h"

namespace Cfg::G {
struct CArmyCfg;
}

namespace Game::Data {

using ArmyRow = Cfg::Row<Cfg::G::CArmyCfg>;

/// One kind of soldier at one army level.
class Solider {
public:
    Solider() = default;
    explicit Solider(int armyId) { Solider::InitSolider(armyId); }
    Solider(const Solider&) = default;
    Solider& operator=(const Solider&) = default;
    virtual ~Solider() = default;

    virtual void InitSolider(int armyId, const std::string& guid = {});
    /// Keeps id, level and type if the row is null.
    void SetData(ArmyRow row);
    void SetIsOwn(bool owned) { isOwn = owned; }

    int id = 0;
    ArmyRow cfg;
    int type = 0;
    bool isOwn = false;
    int level = 0;
};

}  // namespace Game::Data
