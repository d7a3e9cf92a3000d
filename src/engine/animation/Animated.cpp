#include "engine/animation/Animated.h"

#include <algorithm>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace {

/// A disabled component leaves an empty reference, which the next `AdvanceAll` removes. Removing the reference
/// immediately would move the other references while `AdvanceAll` iterates over them.
Immortal<std::vector<Ref<Animated>>> gRunningAnimations;

}  // namespace

void Animated::Describe(Fields& fields) {
    fields.Field("speed", &Animated::speed);
    fields.Field("unscaled", &Animated::unscaled);
}

void Animated::AdvanceAll() {
    auto& running = *gRunningAnimations;
    std::erase(running, nullptr);
    for (size_t index = 0, count = running.size(); index < count; ++index) {
        Animated* animated = running[index].Get();
        if (!animated) continue;
        const float seconds = animated->unscaled ? Time::UnscaledDelta() : Time::Delta();
        Guard([&] { animated->Advance(seconds * std::max(0.0f, animated->speed)); });
    }
}

void Animated::WhenEnabled() { gRunningAnimations->emplace_back(this); }

void Animated::WhenDisabled() { std::ranges::replace(*gRunningAnimations, Ref(this), Ref<Animated>()); }
