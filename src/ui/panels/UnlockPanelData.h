#pragma once

enum class UnlockPanelOpenTypeDefine {
    NEW_TOWER_UNLOCK,
    NEW_COMPOSE_AREA_UNLOCK,
    TRANNING_LEVEL_UP,
    SOLDIER_FROZE_MAGE_UNLOCK,
    SOLIDER_FIRE_MAGE_UNLOCK,
    SOLDIER_DRAGON_UNLOCK,
};

/// Data for a panel that shows what the player has just unlocked. The game has no such panel.
struct UnlockPanelData {
    explicit UnlockPanelData(UnlockPanelOpenTypeDefine type) : openType(type) {}

    const UnlockPanelOpenTypeDefine openType;
};
