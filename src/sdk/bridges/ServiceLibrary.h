#pragma once

#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <utility>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/device/SharedLibrary.h"
#include "engine/object/Callback.h"

namespace Zorv {

/// Calls the native service library for `Services`, `Auth` and `Gateway`. The game does not ship with the library. Main
/// thread only. Throws `NotSupportedError` if the library or the called function is missing.
class ServiceLibrary {
public:
    static constexpr char kName[] = "zorvpay";

    /// A missing text is passed as a null pointer.
    using Text = std::optional<std::string>;
    /// Called on a thread of the library. Exceptions are logged.
    using ResultHandler = Callback<const std::string& /*requestId*/, const std::string& /*result*/>;

    static void Invoke(const char* entry, const auto&... arguments) { Call<void>(entry, ToC(arguments)...); }
    static bool InvokeForFlag(const char* entry, const auto&... arguments) {
        return Call<int32_t>(entry, ToC(arguments)...) != 0;
    }
    /// Functions that return a text have an additional last argument, which is always 0.
    static std::string InvokeForText(const char* entry, const auto&... arguments) {
        return FromC(Call<const char*>(entry, ToC(arguments)..., int32_t{0}));
    }

    /// The library accepts a function pointer, but not a `Callback`. Therefore the library gets a static function,
    /// which calls the latest handler of the `Bridge` class.
    template <class Bridge>
    static void SetResultHandler(const char* entry, ResultHandler handler) {
        gRelay<Bridge>->Set(std::move(handler));
        Call<void>(entry, &Relay<Bridge>::Receive);
    }

private:
    template <class Bridge>
    class Relay {
    public:
        static void Receive(const char* requestId, const char* result) {
            Guard([&] { gRelay<Bridge>->Get()(FromC(requestId), FromC(result)); });
        }

        void Set(ResultHandler handler) {
            const std::lock_guard lock(mutex_);
            handler_ = std::move(handler);
        }

    private:
        ResultHandler Get() {
            const std::lock_guard lock(mutex_);
            return handler_;
        }

        std::mutex mutex_;
        ResultHandler handler_;
    };
    template <class Bridge>
    static inline Immortal<Relay<Bridge>> gRelay;

    template <class Outcome, class... Arguments>
    static Outcome Call(const char* entry, Arguments... arguments) {
        return Library().Entry<Outcome(Arguments...)>(entry)(arguments...);
    }

    static SharedLibrary& Library();
    static const char* ToC(const Text& text) { return text ? text->c_str() : nullptr; }
    static int32_t ToC(int32_t number) { return number; }
    static std::string FromC(const char* text) { return text ? text : ""; }
};

}  // namespace Zorv
