#pragma once

#include "engine/object/ObjectType.h"

class Operation;
class SceneObject;
class Task;

/// Behaviour of a scene object. Subclasses override the callbacks that they need. If a callback throws, the exception
/// is logged and only that call ends. Templates also contain components, so a constructor must not change anything
/// outside its component.
class Component : public Object {
public:
    /// Declares no fields. Content can set "enabled" on every component without a declaration.
    static void Describe(Fields&) {}

    SceneObject& Owner() const { return *owner_; }
    const ObjectType& Type() const { return *type_; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    /// A component is running if it is enabled and its object is active in the hierarchy. `IsRunning` is true from the
    /// call of `WhenEnabled` until the call of `WhenDisabled`.
    bool IsRunning() const { return running_; }

    /// Runs the first step immediately. The task continues while the component is disabled, and stops when the
    /// component is destroyed.
    std::shared_ptr<Operation> StartTask(Task task);
    void StopAllTasks();

    /// Calls an operation declared in `Describe`. Returns false if there is no such operation. Exceptions are logged.
    bool CallOperation(std::string_view name, const Json& argument = {});

    /// Override this to add required components with `GetOrAddComponent`.
    virtual void AddRequiredComponents(SceneObject& /*owner*/) {}

    /// Called once, as soon as the component is part of an active object, even if the component is disabled. The
    /// object's name and parent and the stored fields already have their values. If several components are created
    /// together, as in a copy or a new scene, `WhenCreated` is called on all of them before the first `WhenEnabled`.
    virtual void WhenCreated() {}
    virtual void WhenEnabled() {}
    /// Called once, before the first `EachFrame` and `LateInFrame`, but never inside the call that created the
    /// component.
    virtual void FirstFrame() {}
    virtual void EachFrame() {}
    virtual void LateInFrame() {}
    virtual void WhenDisabled() {}
    /// Called only if `WhenCreated` was called. References to the component, its object and the objects below are still
    /// valid.
    virtual void WhenDestroyed() {}

    // The following callbacks are called on running components.

    virtual void WhenChildrenChanged() {}
    virtual void WhenResized() {}
    virtual void WhenApplicationPaused(bool /*paused*/) {}
    virtual void WhenApplicationFocused(bool /*focused*/) {}
    virtual void WhenApplicationQuits() {}

    // The following callbacks are also called on inactive objects and in templates, possibly before `WhenCreated`.

    /// Called after the component was added, copied or read from a template. The object's parent and the stored fields
    /// already have their values. Called on an object's components before those of its children. May be called again.
    virtual void WhenAttached() {}
    /// Called when the owner's local position has changed.
    virtual void WhenPlaced() {}
    /// Called when the owner or an object above it has got a new parent.
    virtual void WhenParentChanged() {}

private:
    friend class FrameCalls;
    friend class SceneObject;
    friend class Templates;

    enum class Stage : uint8_t { New, Creating, Created, Destroyed };

    void CreateIfDue();
    void UpdateRunning();
    void NotifyDestroyed();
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
