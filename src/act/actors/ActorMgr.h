#pragma once

#include "act/actors/Actor.h"

namespace Qelt::Act {

/// All actors by their unique names, and a cache of models for new actors. A caller may keep the pointer to a destroyed
/// actor; `IsLoaded` is then false.
class ActorMgr {
public:
    /// Clears the list of actors and the cache. The nodes of the actors remain in the scene.
    static void Init();
    static void DeInit() { DestroyAllActors(); }

    /// Returns null if there is no such actor.
    static std::shared_ptr<Actor> GetActor(const std::string& name);

    /// If the path is empty, the actor's node is also its model. If the name is in use, logs an error and returns the
    /// existing actor.
    static std::shared_ptr<Actor> CreateActor(const std::string& name, const std::string& assetPath, bool async = false,
                                              bool useCache = false);
    /// Uses an object of the scene as the model. If the name is in use, returns the existing actor.
    static std::shared_ptr<Actor> CreateActor(const std::string& name, SceneObject& object);
    /// Uses a copy of the object as the model. If the name is in use, returns the existing actor.
    static std::shared_ptr<Actor> CreateActorClone(const std::string& name, const SceneObject& object);

    /// Logs a warning if the actor is not registered.
    static void DestroyActor(const std::string& name, bool useCache = false);
    static void DestroyActor(const std::shared_ptr<Actor>& actor, bool useCache = false);
    static void DestroyAllActors();

    /// Logs an error and returns false if the actor is unknown or the new name is in use.
    static bool RenameActor(const std::string& actorName, const std::string& newName);
    static void SetConstSpeed(float constSpeed);
};

}  // namespace Qelt::Act
