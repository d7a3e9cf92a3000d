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

/// How `Services`, `Auth` and `Gateway` call the native service library, which is not shipped with the game. Main
/// thread only. While the library or an entry is missing, each call of it throws `NotSupportedError`.
class ServiceLibrary {
public:
    static constexpr char kName[] = "zorvpay";

    /// An absent text reaches the library as a null pointer.
    using Text = std::optional<std::string>;
    /// Runs on a thread of the library. What it throws is logged.
    using ResultHandler = Callback<const std::string& /*requestId*/, const std::string& /*result*/>;

    /// For an entry without a result.
    static void Tell(const char* entry, const auto&... arguments) { Call<void>(entry, ToC(arguments)...); }
    /// For an entry whose number means yes or no.
    static bool Ask(const char* entry, const auto&... arguments) {
        return Call<int32_t>(entry, ToC(arguments)...) != 0;
    }
    /// For an entry that lends a text. Each of them takes a last number, which is always 0.
    static std::string Read(const char* entry, const auto&... arguments) {
        return FromC(Call<const char*>(entry, ToC(arguments)..., int32_t{0}));
    }

    /// The library takes a bare function, so each `Bridge` has one that relays to its latest handler.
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
