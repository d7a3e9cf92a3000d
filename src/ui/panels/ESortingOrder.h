#pragma once

namespace UI {

/// Fixed canvas sorting orders. A panel with `Auto` gets its order from `WndMgr::Order` when its object is set up.
enum class ESortingOrder {
    MapHalo = -100,
    MapMinus2 = -20,
    MapMinus1 = -10,
    Map = -1,
    Auto = 0,
    BlurdBackground = 1,
    HUDMain = 2,
    SceneUi = 10,
    Base = 10,
    BasePlus1 = 20,
    BasePlus2 = 30,
    CommonTopUi = 10010,
    GuideMaskLayer = 10011,
    FightPuase = 11010,
    SceneLoading = 20010,
    GlobalMsgBox = 20020,
    SkillTips = 20030,
    FloatTips = 20040,
    FightMonsterTips = 20050,
    TouchLayer = 30010,
    MaxOrder = 32767,
};

}  // namespace UI
