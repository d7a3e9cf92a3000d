#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>

#include "engine/object/Object.h"

/// Identifies the owner and the function of a callback, so that callbacks can be compared. Also detects whether the
/// owner still exists.
class CallbackIdentity {
public:
    CallbackIdentity() = default;

    /// Detects the destruction of the owner in two cases: the owner derives from `Object`, or it derives from
    /// `std::enable_shared_from_this` and a `shared_ptr` already owns it. Any other owner must outlive the callback.
    template <class Owner, class Function>
    CallbackIdentity(Owner* owner, Function function) : owner_(owner), named_(true) {
        std::memcpy(function_.data(), &function, sizeof function);
        if constexpr (std::is_base_of_v<Object, Owner>) {
            object_ = owner;
        } else if constexpr (requires { owner->weak_from_this(); }) {
            shared_ = owner->weak_from_this();
            isShared_ = !shared_.expired();
        }
    }

    bool IsOwnerAlive() const { return isShared_ ? !shared_.expired() : object_.InstanceId() == 0 || object_; }
    /// Keeps a shared owner alive while the result exists.
    std::shared_ptr<const void> HoldOwner() const { return shared_.lock(); }
    /// Closures cannot be compared, so a callback made from a closure equals only its own copies.
    bool SameAs(const CallbackIdentity& other) const {
        return this == &other || (named_ && owner_ == other.owner_ && function_ == other.function_ &&
                                  object_.InstanceId() == other.object_.InstanceId());
    }

private:
    const void* owner_ = nullptr;
    std::array<char, 2 * sizeof(void*)> function_{};
    ObjectRef object_;
    std::weak_ptr<const void> shared_;
    bool isShared_ = false;
    bool named_ = false;
};

template <class Owner, class Method>
struct Binding {
    Owner* owner;
    Method method;
};

/// Binds a method to its object, for a `Callback`. To remove a callback from a list, pass the same object and method to
/// `Bind` again.
template <class Owner, class Method>
Binding<Owner, Method> Bind(Owner* owner, Method method) {
    return {owner, method};
}

/// A function to call later: the result of `Bind`, a plain function or a closure. Does nothing if it is empty or if the
/// object passed to `Bind` was destroyed. A closure should capture `Ref`s instead of pointers to objects.
template <class... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class Owner, std::invocable<Owner*, Arguments...> Method>
    Callback(Binding<Owner, Method> binding)
        : Callback({binding.owner, binding.method}, [binding](Arguments... arguments) {
              std::invoke(binding.method, binding.owner, std::forward<Arguments>(arguments)...);
          }) {}

    template <class Function>
    requires(!std::same_as<Function, Callback> && std::invocable<Function&, Arguments...>) Callback(Function function)
        : Callback{IdentityOf(function), std::move(function)} {}

    explicit operator bool() const { return target_ && target_->identity.IsOwnerAlive(); }

    void operator()(Arguments... arguments) const {
        if (!*this) return;
        // The call may replace or destroy this callback.
        const auto target = target_;
        const auto owner = target->identity.HoldOwner();
        target->function(std::forward<Arguments>(arguments)...);
    }

    bool operator==(const Callback& other) const {
        return target_ && other.target_ ? target_->identity.SameAs(other.target_->identity) : target_ == other.target_;
    }

private:
    struct Target {
        CallbackIdentity identity;
        std::function<void(Arguments...)> function;
    };

    Callback(CallbackIdentity identity, std::function<void(Arguments...)> function)
        : target_(function ? std::make_shared<const Target>(std::move(identity), std::move(function)) : nullptr) {}

    template <class Function>
    static CallbackIdentity IdentityOf(const Function& function) {
        if constexpr (std::is_pointer_v<Function>)
            return {static_cast<const char*>(nullptr), function};
        else
            return {};
    }

    std::shared_ptr<const Target> target_;
};
