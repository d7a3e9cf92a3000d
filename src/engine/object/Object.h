#pragma once

#include <cstdint>
#include <vector>

/// Base of scene objects, components, assets and others. `Ref`s and bound callbacks detect when the object is
/// destroyed. Create and destroy objects on the main thread only. `Object` must be the first base of a class, because
/// `Fields` accesses objects through untyped pointers.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    /// Unique in the process, never 0.
    int InstanceId() const { return id_; }
    /// False once the object is destroyed. The memory of a scene object, component or asset remains valid until the end
    /// of the frame, so running methods can still use `this`.
    bool IsAlive() const { return slot_ != 0; }

protected:
    /// Makes all references to this object empty.
    void Expire();

private:
    friend class ObjectRef;
    friend class DeferredDeletion;

    /// Called by `DestroyNow`. A callback may call `DestroyNow` again during this call.
    virtual void TearDown() { Expire(); }

    struct Slot {
        Object* object;
        int id;
    };
    static constexpr Slot kEmptyTable[1] = {};
    static const Slot* slots_;
    static std::vector<Slot>& Slots();

    uint32_t slot_;
    int id_;
};

/// A `Ref` without a type.
class ObjectRef {
public:
    ObjectRef() = default;
    ObjectRef(const Object* object) : slot_(object ? object->slot_ : 0), id_(object ? object->id_ : 0) {}

    Object* Get() const {
        const Object::Slot& slot = Object::slots_[slot_];
        return slot.id == id_ ? slot.object : nullptr;
    }
    explicit operator bool() const { return Get() != nullptr; }
    /// The id of the referenced object, even after its destruction. 0 if the reference was created without an object.
    int InstanceId() const { return id_; }
    /// All empty references are equal.
    bool operator==(const ObjectRef& other) const { return Get() == other.Get(); }

private:
    uint32_t slot_ = 0;
    int id_ = 0;
};

/// Destroys a scene object, component or asset at the end of the frame. Until then the object works as before. Ignores
/// empty references.
void Destroy(ObjectRef object);
/// Destroys the object after `delay` seconds of game time.
void Destroy(ObjectRef object, float delay);
void DestroyNow(ObjectRef object);
