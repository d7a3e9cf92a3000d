#pragma once

#include <memory>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace Qelt::Act {

class Actor;
class PropertiesParameter;

/// What the kinds of act share in finding their actors and setting out their effects.
namespace Staging {

/// A line or a flight of fewer seconds is not played.
inline constexpr float kShortestTime = 0.01f;

/// The actor whom a property names, or null.
std::shared_ptr<Actor> ActorNamedBy(const PropertiesParameter& para, const std::string& property);
/// Whether there is an actor, he is loaded, and his model has arrived.
bool HasModel(const std::shared_ptr<Actor>& actor);

/// The bone of an actor who has his model; empty for an empty name too.
Ref<SceneObject> FindBone(const Actor& actor, const std::string& name);
/// For an actor who has his model: the bone's position, or else the actor's, plus an offset that grows with the model.
Vector3 PointOn(const Actor& actor, Ref<SceneObject> bone, Vector3 offset);

/// A new copy of a template, switched off; empty if there is none.
Ref<SceneObject> LoadHidden(const std::string& path);
/// Switches an effect on, without the streak that its trails would draw from where they were.
void Show(SceneObject& effect);
void PutOnGround(SceneObject& effect);

}  // namespace Staging
}  // namespace Qelt::Act
