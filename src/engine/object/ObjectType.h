#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "base/Describe.h"
#include "base/Stack.h"
#include "engine/object/Ref.h"

class Component;

/// Which of the callbacks that cost time in every frame a component class overrides.
struct OverriddenCallbacks {
    bool firstFrame = false;
    bool eachFrame = false;
    bool lateInFrame = false;
    bool whenPlaced = false;
};

/// What the engine knows of a class of objects at run time.
struct ObjectType {
    const std::type_info& id;
    /// Without namespaces: the name that content uses.
    std::string name;
    const Fields& (*fields)();
    bool (*matches)(const Object& object);
    /// Null for a class that cannot be made without arguments.
    std::unique_ptr<Object> (*create)() = nullptr;
    bool isComponent = false;
    OverriddenCallbacks overrides;

    /// Nothing for a name that no `REGISTER_TYPE` gave.
    static const ObjectType* Find(std::string_view name);
    static bool Register(const ObjectType& type);
};

/// Satisfied by a callback that `Base` declares and the class leaves alone.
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
            // An override that is not public cannot even be named here, which tells the same.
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

/// In a class's source file and namespace: lets content name the component or settings asset.
#define REGISTER_TYPE(Class) \
    [[maybe_unused]] static const bool registered##Class = ObjectType::Register(TypeOf<Class>())

/// Resolves the references of stored data. "Assets/..." is an asset; anything else leads from the component's own
/// object to another one of its template: ".", "..", "Bar/Label", and "Bar:Slider" to choose among its components.
class ReferenceReader : public FieldReader {
public:
    /// Throws when the path leads to nothing of that type.
    virtual Ref<Object> Resolve(const std::string& path, const ObjectType& type) = 0;
};

/// While objects are copied: gives the copy of an object, or the object itself if it is not among the copied.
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
