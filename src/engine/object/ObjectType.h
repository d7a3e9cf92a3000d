#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "base/Describe.h"
#include "base/Stack.h"
#include "engine/object/Ref.h"

class Component;

/// Records which of these callbacks of `Component` a class overrides, to avoid calls of empty callbacks.
struct OverriddenCallbacks {
    bool firstFrame = false;
    bool eachFrame = false;
    bool lateInFrame = false;
    bool whenPlaced = false;
};

struct ObjectType {
    const std::type_info& id;
    /// The class name without namespaces, as used in content.
    std::string name;
    const Fields& (*fields)();
    bool (*matches)(const Object& object);
    /// Null if the class has no default constructor.
    std::unique_ptr<Object> (*create)() = nullptr;
    bool isComponent = false;
    OverriddenCallbacks overrides;

    /// Returns null if no class was registered with this name by `REGISTER_TYPE`.
    static const ObjectType* Find(std::string_view name);
    static bool Register(const ObjectType& type);
};

/// True if `Method`, the type of a method pointer, belongs to a method that is inherited from `Base` and not
/// overridden.
template <class Method, class Base>
concept InheritedFrom = std::same_as<Method, void (Base::*)()>;

template <class T>
const ObjectType& TypeOf() {
    static const ObjectType& type = *[] {
        auto* made = new ObjectType{typeid(T), ShortTypeName(typeid(T)), &FieldsOf<T>,
                                    [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; }};
        if constexpr (std::is_default_constructible_v<T>) {
            made->create = []() -> std::unique_ptr<Object> { return std::make_unique<T>(); };
        }
        if constexpr (std::is_base_of_v<Component, T>) {
            // If `T` overrides a callback and the override is not public, an expression like `&T::FirstFrame` is
            // invalid here. The inner `requires` is then false, so the callback correctly counts as overridden.
            made->isComponent = true;
            made->overrides = {!requires {requires InheritedFrom<decltype(&T::FirstFrame), Component>;
        }
        , !requires { requires InheritedFrom<decltype(&T::EachFrame), Component>; }
        , !requires { requires InheritedFrom<decltype(&T::LateInFrame), Component>; }
        , !requires { requires InheritedFrom<decltype(&T::WhenPlaced), Component>; }
    };
}
return made;
}
();
return type;
}

/// Lets content use a component or settings asset. Use this macro in the class's source file and namespace.
#define REGISTER_TYPE(Class) \
    [[maybe_unused]] static const bool registered##Class = ObjectType::Register(TypeOf<Class>())

/// Finds the object that a path in JSON refers to. Assets and templates are found by their file path, for example
/// "Assets/Star.png". Any other path starts at the object that contains the reference: ".", "..", "Bar/Label", or
/// "Bar:Slider" to select a component by its type.
class ReferenceReader : public FieldReader {
public:
    /// Throws if there is no such object or it has a different type.
    virtual Ref<Object> Resolve(const std::string& path, const ObjectType& type) = 0;
};

/// Replaces references in copied objects: returns the copy of `original`, or `original` itself if it was not copied.
class Relinker {
public:
    virtual Ref<Object> CounterpartOf(Ref<Object> original) = 0;

protected:
    ~Relinker() = default;
};

Ref<Object> ReadReference(const Json& json, const ObjectType& type, FieldReader& reader);

template <class T>
struct FieldCodec<Ref<T>> {
    static void Read(Ref<T>& value, const Json& json, FieldReader& reader) {
        value = static_cast<T*>(ReadReference(json, TypeOf<T>(), reader).Get());
    }
    static Json Write(const Ref<T>& value) { return value ? Json(value.InstanceId()) : Json(); }
    static void Relink(Ref<T>& value, Relinker& relinker) {
        if (value) value = static_cast<T*>(relinker.CounterpartOf(value).Get());
    }
};
