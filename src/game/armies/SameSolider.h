#pragma once

#include "base/OrderedMap.h"
#include "game/armies/Solider.h"

namespace Game::Data {

/// One kind of soldier, at all army levels.
class SameSolider {
public:
    explicit SameSolider(ArmyRow row);

    void AddSoliders(int id) { soliderSameTypeDic.Add(id, Solider(id)); }
    /// Sets `isOwn` for the army `id` and for the whole kind.
    void UpdateSoliderOwner(int id, bool owned);
    bool GetIsPossess() const { return !soliderSameTypeDic.IsEmpty(); }

    int type;
    std::string icon;
    /// The rarity.
    int quality;
    /// The key of the localized name.
    std::string name;
    ArmyRow cfg;
    bool isOwn = false;
    /// Keyed by army id, in the table's order.
    OrderedMap<int, Solider> soliderSameTypeDic;
};

}  // namespace Game::Data
