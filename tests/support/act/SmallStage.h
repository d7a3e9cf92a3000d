#pragma once

#include "act/actors/Actor.h"
#include "act/data/ActSetData.h"
#include "tests/support/TemporaryFolder.h"

/// Content for acts to play with, small enough to know by heart. SmallStage.cpp lists it.
namespace Qelt::Act::SmallStage {

/// Makes the content loadable out of `folder`, and loads the filter and the tracks. The sets "A" and "B" have no acts.
void Ship(const TemporaryFolder& folder);

/// The properties are written "name:type=value|name:type=value".
std::shared_ptr<ActData> MakeAct(std::string kind, std::string trigger, std::string_view properties = {});
/// Gives a loaded set other acts.
void Define(const std::string& setName, ActDataList acts);

/// The soldier's model is twice the stored size, so his "Hand" is at (1, 2, 0) from his feet. His "Sheath" is switched
/// off. He loops "idle" and "run", and needs a second to "strike".
std::shared_ptr<Actor> AddSoldier(const std::string& name, Vector3 position);

/// All objects in the scene, active or not.
std::vector<Ref<SceneObject>> AllObjects();

}  // namespace Qelt::Act::SmallStage
