#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/navigation/Walker.h"
#include "engine/navigation/WalkerGrid.h"

/// Steers walkers around each other on an open plane.
///
/// Neighbours block the directions in which the walker would soon collide with them. The walker chooses an unblocked
/// direction close to the direction of its goal, or waits if there is none. Walkers that still overlap are pushed
/// apart. All movements of a step are computed from the positions before the step.
class Crowd {
public:
    /// The longest recommended time for one `Step`, in seconds. In longer steps, walkers could collide.
    static constexpr float kLongestStep = 1.0f / 29;

    /// Returns the result of a step for each walker, in the same order. Valid until the next call.
    std::span<const StepResult> Step(std::span<const Walker> walkers, float seconds);

private:
    /// Blocked directions around the unit vector `middle`. `cosine` is the cosine of the angle between `middle` and the
    /// fan's edges.
    struct Fan {
        Vector2 middle;
        float cosine;
    };

    StepResult ComputeStep(int index);
    /// Returns the desired velocity. Updates `state` and `goalIsTaken` of `result`.
    Vector2 Steer(const Walker& walker, std::span<const int> neighbours, StepResult& result);
    void BlockFanOf(const Walker& other, const Walker& walker, Vector2 heading, float sight);
    std::optional<Vector2> ChooseWay(Vector2 heading, WalkerState& state) const;
    /// Returns the unblocked direction closest to `heading` on this side: 1 is left, -1 is right. Returns nothing if
    /// the detour is too wide.
    std::optional<Vector2> WayRound(Vector2 heading, int side) const;
    const Fan* FanAround(Vector2 direction) const;
    Vector2 OverlapCorrection(int index, std::span<const int> neighbours) const;

    WalkerGrid grid_;
    std::vector<StepResult> results_;

    // The arguments of the current `Step`.

    std::span<const Walker> walkers_;
    float seconds_ = 0;

    /// The blocked directions of the walker that is being steered.
    std::vector<Fan> fans_;
};
