#pragma once

#include "act/actors/Actor.h"

namespace Qelt::Act {

/// The actors by their unique names, and a cache with a new model for each that they gave back. Whoever holds an actor
/// may keep it after it was destroyed here; it is then no longer loaded.
class ActorMgr {
public:
    /// Forgets the actors, whose nodes stay in their scene, and empties the cache.
    static void Init();
    static void DeInit() { DestroyAllActors(); }

    /// Null when there is none.
    static std::shared_ptr<Actor> GetActor(const std::string& name);

    /// With an empty path the node is its own model. A name that is taken is logged, and gives the actor that has it.
    static std::shared_ptr<Actor> CreateActor(const std::string& name, const std::string& assetPath, bool async = false,
                                              bool useCache = false);
    /// Makes an object of the scene an actor's model. A name that is taken gives the actor that has it.
    static std::shared_ptr<Actor> CreateActor(const std::string& name, SceneObject& object);
    /// Makes a copy of the object an actor's model. A name that is taken gives the actor that has it.
    static std::shared_ptr<Actor> CreateActorClone(const std::string& name, const SceneObject& object);

    /// An actor that is not registered is warned of.
    static void DestroyActor(const std::string& name, bool useCache = false);
    static void DestroyActor(const std::shared_ptr<Actor>& actor, bool useCache = false);
    static void DestroyAllActors();

    /// False, with an error, for an unknown actor or a name that is taken.
    static bool RenameActor(const std::string& actorName, const std::string& newName);
    static void SetConstSpeed(float constSpeed);
};

}  // namespace Qelt::Act
