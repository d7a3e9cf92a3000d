#pragma once

#include <concepts>
#include <stdexcept>
#include <typeinfo>

#include "engine/object/Object.h"

class EmptyRefError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

[[noreturn]] void ThrowEmptyRef(const ObjectRef& reference, const std::type_info& type);

/// The way to keep an object across frames. It owns nothing and is empty once the object is destroyed; using an empty
/// one throws. Main thread only. A field of this type needs only a forward declaration of `T`.
template <class T>
class Ref : public ObjectRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <std::derived_from<T> U>
    Ref(U* object) : ObjectRef(object) {}
    template <std::derived_from<T> U>
    Ref(U& object) : ObjectRef(&object) {}
    template <class U>
    requires(!std::same_as<U, T> && std::derived_from<U, T>) Ref(const Ref<U>& other) : ObjectRef(other) {}

    /// Null when empty.
    T* Get() const { return static_cast<T*>(ObjectRef::Get()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* object = Get();
        if (!object) ThrowEmptyRef(*this, typeid(T));
        return *object;
    }

    /// Empty unless the object is a `U`.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(ObjectRef::Get());
    }

    bool operator==(const ObjectRef& other) const { return ObjectRef::Get() == other.Get(); }
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return ObjectRef::Get() == other.ObjectRef::Get();
    }
};

template <class T>
Ref(T*) -> Ref<T>;
