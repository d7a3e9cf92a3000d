#pragma once

#include "act/actors/Actor.h"
#include "act/data/ActSetData.h"
#include "tests/support/TemporaryFolder.h"

/// A small set of assets for testing acts. SmallStage.cpp contains them.
namespace Qelt::Act::SmallStage {

/// Writes the assets to `folder` and loads the filter and the tracks. The sets "A" and "B" have no acts.
void Ship(const TemporaryFolder& folder);

/// `properties` has the form "name:type=value|name:type=value".
std::shared_ptr<ActData> MakeAct(std::string kind, std::string trigger, std::string_view properties = {});
/// Replaces the acts of a loaded set.
void Define(const std::string& setName, ActDataList acts);

/// Adds a soldier whose model is scaled by 2: the child "Hand" is at (1, 2, 0) relative to the soldier, the child
/// "Sheath" is inactive. The animations "idle" and "run" loop, "strike" lasts one second.
std::shared_ptr<Actor> AddSoldier(const std::string& name, Vector3 position);

/// All objects in the scene, active or not.
std::vector<Ref<SceneObject>> AllObjects();

}  // namespace Qelt::Act::SmallStage
