/*
 * Holds the one installed bridge and gives checked access to the values that pass through it.
 * `AndroidValue::Call` looks up the bridge at each call, so it follows a replacement. The base
 * class serves as the default, and its methods throw `AndroidError`, so callers handle a missing
 * runtime like a failed call.
 */
#include "engine/device/AndroidBridge.h"

#include "base/Immortal.h"

namespace {

struct Installed {
    std::unique_ptr<AndroidBridge> bridge = std::make_unique<AndroidBridge>();
};
Immortal<Installed> gInstalledBridge;

template <class T>
T As(const AndroidValue& given, const std::string& wanted) {
    // Nothing is converted: a bool is not accepted as an integer, and null fails like any other
    // wrong type.
    if (const T* content = std::get_if<T>(&given.value)) return *content;
    throw AndroidError("Android gave no " + wanted);
}

[[noreturn]] void Unreachable(const std::string& member) {
    throw AndroidError("no Android runtime to ask for " + member);
}

}  // namespace

int64_t AndroidValue::AsInteger() const { return As<int64_t>(*this, "integer"); }
std::string AndroidValue::AsText() const { return As<std::string>(*this, "text"); }

AndroidValue AndroidValue::Call(const std::string& method, const std::vector<AndroidValue>& arguments) const {
    return AndroidBridge::Current().Call(As<AndroidObject>(*this, "object for " + method), method, arguments);
}

AndroidBridge& AndroidBridge::Current() { return *gInstalledBridge->bridge; }

// Destroys the previous bridge, so references from `Current` must not be kept across this call.
// `bridge` must not be null, because `Current` dereferences it.
void AndroidBridge::Replace(std::unique_ptr<AndroidBridge> bridge) { gInstalledBridge->bridge = std::move(bridge); }

AndroidValue AndroidBridge::Activity() { Unreachable("the activity"); }

AndroidValue AndroidBridge::CallStatic(const std::string& className, const std::string& method, const Arguments&) {
    Unreachable(className + "." + method);
}

AndroidValue AndroidBridge::StaticField(const std::string& className, const std::string& name) {
    Unreachable(className + "." + name);
}

AndroidValue AndroidBridge::Call(AndroidObject, const std::string& method, const Arguments&) { Unreachable(method); }
