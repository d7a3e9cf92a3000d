#pragma once

#include <cstdint>
#include <vector>

/// Whatever a `Ref` can point at: scene objects, components, assets, and any class that wants its `Ref`s and bound
/// callbacks to notice its end. Made and destroyed on the main thread only. It must be a class's first base.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    /// Unique in the process, never 0.
    int InstanceId() const { return id_; }
    /// False once destroyed. The memory of a destroyed object lasts until the frame ends, so `this` stays usable.
    bool IsAlive() const { return slot_ != 0; }

protected:
    /// Empties all references to this object.
    void Expire();

private:
    friend class ObjectRef;
    friend class Graveyard;

    /// What destroying means for this kind of object. It may be asked again while it is at work.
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

/// A `Ref` without its type.
class ObjectRef {
public:
    ObjectRef() = default;
    ObjectRef(const Object* object) : slot_(object ? object->slot_ : 0), id_(object ? object->id_ : 0) {}

    Object* Get() const {
        const Object::Slot& slot = Object::slots_[slot_];
        return slot.id == id_ ? slot.object : nullptr;
    }
    explicit operator bool() const { return Get() != nullptr; }
    /// The id of the object that this was made for, also after its end; 0 if there never was one.
    int InstanceId() const { return id_; }
    /// All empty references are equal.
    bool operator==(const ObjectRef& other) const { return Get() == other.Get(); }

private:
    uint32_t slot_ = 0;
    int id_ = 0;
};

/// Destroys a scene object, component or asset at the end of the frame; until then nothing changes. Empty is ignored.
void Destroy(ObjectRef object);
/// Destroys the object after `delay` seconds of game time.
void Destroy(ObjectRef object, float delay);
void DestroyNow(ObjectRef object);
