#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

/// Thrown if an Android call fails or returns a value of an unexpected type.
class AndroidError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A Java object. The bridge assigns the handle.
struct AndroidObject {
    int64_t handle = 0;

    bool operator==(const AndroidObject&) const = default;
};

/// An argument or result of an Android call; null by default. The accessors throw `AndroidError` if the value has
/// another type.
struct AndroidValue {
    std::variant<std::monostate, bool, int64_t, std::string, AndroidObject> value;

    AndroidValue() = default;
    template <class T>
    requires std::is_constructible_v<decltype(value), T> AndroidValue(T content) : value(std::move(content)) {}

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    int64_t AsInteger() const;
    std::string AsText() const;

    AndroidValue Call(const std::string& method, const std::vector<AndroidValue>& arguments = {}) const;

    bool operator==(const AndroidValue& other) const { return value == other.value; }
};

/// Calls methods and reads fields of Android's Java classes. The virtual functions may throw `AndroidError`. In this
/// base class, which is used until `Replace` is called, they always throw. Main thread only.
class AndroidBridge {
public:
    using Arguments = std::vector<AndroidValue>;

    static AndroidBridge& Current();
    static void Replace(std::unique_ptr<AndroidBridge> bridge);

    virtual ~AndroidBridge() = default;

    virtual AndroidValue Activity();
    virtual AndroidValue CallStatic(const std::string& className, const std::string& method,
                                    const Arguments& arguments);
    virtual AndroidValue StaticField(const std::string& className, const std::string& name);
    virtual AndroidValue Call(AndroidObject object, const std::string& method, const Arguments& arguments);
};
