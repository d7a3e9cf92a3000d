#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

/// A call into Android failed, or gave another kind of value than the caller needs.
class AndroidError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// An object on the Android side, known by a number that its bridge chose.
struct AndroidObject {
    int64_t handle = 0;

    bool operator==(const AndroidObject&) const = default;
};

/// What goes into or comes out of an Android call; null by default. Every accessor may throw `AndroidError`.
struct AndroidValue {
    std::variant<std::monostate, bool, int64_t, std::string, AndroidObject> value;

    AndroidValue() = default;
    template <class T>
    requires std::is_constructible_v<decltype(value), T> AndroidValue(T content) : value(std::move(content)) {}

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    int64_t AsInteger() const;
    std::string AsText() const;

    /// A method of an object, through the current bridge, so that calls can be chained.
    AndroidValue Call(const std::string& method, const std::vector<AndroidValue>& arguments = {}) const;

    bool operator==(const AndroidValue& other) const { return value == other.value; }
};

/// The one way to Android's classes. This base is the bridge of a machine without them: every call throws
/// `AndroidError`, which callers must expect on a phone too. Main thread only.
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
