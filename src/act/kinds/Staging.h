#pragma once

#include <memory>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace Qelt::Act {

class Actor;
class PropertiesParameter;

/// Helper functions for acts, to find their actors and to show their effects.
namespace Staging {

/// `ActLinkEffect` and `ActTrackEffect` are not played if they are shorter than this many seconds.
inline constexpr float kMinDuration = 0.01f;

/// Returns the actor whose name is the value of `property`, or null.
std::shared_ptr<Actor> ActorNamedBy(const PropertiesParameter& para, const std::string& property);
/// True if the actor exists and its model is loaded.
bool HasModel(const std::shared_ptr<Actor>& actor);

/// Requires the actor's model. Returns null if `name` is empty or unknown.
Ref<SceneObject> FindBone(const Actor& actor, const std::string& name);
/// Requires the actor's model. Returns the position of the bone, or of the actor if `bone` is null, plus `offset`
/// scaled with the model.
Vector3 PointOn(const Actor& actor, Ref<SceneObject> bone, Vector3 offset);

/// Creates an inactive copy of a template. Returns null if the template does not exist.
Ref<SceneObject> LoadHidden(const std::string& path);
/// Activates an effect and clears its trails.
void Show(SceneObject& effect);
void PutOnGround(SceneObject& effect);

}  // namespace Staging
}  // namespace Qelt::Act
