#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The game levels at which the seven cells of one row of the merge board unlock. The table has its rows in the order
/// of the board's rows. The ids are not used.
struct CFormationCfg : ICfg {
    CFormationCfg() : ICfg("Id") {}

    Column<int> K1{this, "K1"};
    Column<int> K2{this, "K2"};
    Column<int> K3{this, "K3"};
    Column<int> K4{this, "K4"};
    Column<int> K5{this, "K5"};
    Column<int> K6{this, "K6"};
    Column<int> K7{this, "K7"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CFormationCfg = H::CH<G::CFormationCfg>;
}
