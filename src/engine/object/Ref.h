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

/// A weak reference: it becomes empty when the object is destroyed. Dereferencing an empty reference throws
/// `EmptyRefError`. Main thread only. Members of this type need only a forward declaration of `T`.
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

    /// Returns null if the reference is empty.
    T* Get() const { return static_cast<T*>(ObjectRef::Get()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* object = Get();
        if (!object) ThrowEmptyRef(*this, typeid(T));
        return *object;
    }

    /// Casts the reference. The result is empty if the object is not a `U`.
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
