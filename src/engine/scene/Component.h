#pragma once

#include "engine/object/ObjectType.h"

class Operation;
class SceneObject;
class Task;

/// Behaviour on a scene object. The engine calls only the callbacks that a class overrides; what one throws is logged
/// and ends only that call. Templates hold components too, so a constructor must leave the world alone.
class Component : public Object {
public:
    /// Stores nothing: "enabled" is known to templates for every component.
    static void Describe(Fields&) {}

    SceneObject& Owner() const { return *owner_; }
    const ObjectType& Type() const { return *type_; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    /// Between `WhenEnabled` and `WhenDisabled`: enabled, and on an object that is active in the hierarchy.
    bool IsRunning() const { return running_; }

    /// Runs the first step at once and the rest until the task or this component ends, whether active or not.
    std::shared_ptr<Operation> StartTask(Task task);
    void StopAllTasks();

    /// Calls an operation named in `Describe`; false when there is none. A failure inside is logged.
    bool CallOperation(std::string_view name, const Json& argument = {});

    /// Adds the components that this one cannot do without, by `GetOrAddComponent`.
    virtual void AddCompanions(SceneObject& /*owner*/) {}

    /// Once: inside the add or copy call, or at the first activation of an inactive object. Name, parent and stored
    /// fields are there, and all objects of one copy or scene are created before any is enabled.
    virtual void WhenCreated() {}
    virtual void WhenEnabled() {}
    /// Once, before the first `EachFrame`, never inside the call that made the component.
    virtual void FirstFrame() {}
    virtual void EachFrame() {}
    virtual void LateInFrame() {}
    virtual void WhenDisabled() {}
    /// Only after `WhenCreated`. References to it and to what goes with it are still good.
    virtual void WhenDestroyed() {}

    // While the component is running:
    virtual void WhenChildrenChanged() {}
    virtual void WhenResized() {}
    virtual void WhenApplicationPaused(bool /*paused*/) {}
    virtual void WhenApplicationFocused(bool /*focused*/) {}
    virtual void WhenApplicationQuits() {}

    // For components that must be right on inactive objects and in templates too; these may come before `WhenCreated`:
    /// Owner, parent and stored fields are in place. Parents hear it before their children; it may come again.
    virtual void WhenAttached() {}
    /// The owner's local position was set.
    virtual void WhenPlaced() {}
    /// The owner, or an object above it, has another parent.
    virtual void WhenParentChanged() {}

private:
    friend class FrameCalls;
    friend class SceneObject;
    friend class Templates;

    enum class Stage : uint8_t { New, Creating, Created, Destroyed };

    void CreateIfDue();
    void UpdateRunning();
    void AnnounceDestruction();
    void TearDown() final;

    SceneObject* owner_ = nullptr;
    const ObjectType* type_ = nullptr;
    int eachFrameIndex_ = -1;
    int lateIndex_ = -1;
    Stage stage_ = Stage::New;
    bool enabled_ = true;
    bool running_ = false;
    bool hadFirstFrame_ = false;
};
