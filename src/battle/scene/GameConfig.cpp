/*
 * Takes the battle camera's position from the level that `GameLevelMgr` reports at each call.
 */
#include "battle/scene/GameConfig.h"

#include "battle/levels/GameLevelMgr.h"

Vector3 Game::Config::GameConfig::MAIN_CAMERA_DEFAULT_POS() { return BattlePoseAt(GameLevelMgr::I().CurrentLevel()); }
