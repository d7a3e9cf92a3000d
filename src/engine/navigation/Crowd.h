#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/navigation/Walker.h"
#include "engine/navigation/WalkerGrid.h"

/// The steering of walkers among each other; it knows neither objects nor walls.
///
/// Each neighbour shuts the fan of directions in which a walker would soon run into him. The walker takes the open
/// direction that is nearest to his goal, and waits when there is none. So nobody presses on anybody, and the little
/// overlap that still comes about is eased apart. All decide by where the others stood before the step.
class Crowd {
public:
    /// A longer step could carry a walker past what he has looked at.
    static constexpr float kLongestStep = 1.0f / 29;

    /// One stride for each walker; valid until the next call.
    std::span<const Stride> Step(std::span<const Walker> walkers, float seconds);

private:
    /// The directions within an angle of the unit vector `middle`.
    struct Fan {
        Vector2 middle;
        float cosine;
    };

    Stride StrideOf(int index);
    /// Sets the stride's side and tells the velocity that the walker wants.
    Vector2 Steer(const Walker& walker, std::span<const int> neighbours, Stride& stride);
    void ShutFanOf(const Walker& other, const Walker& walker, Vector2 heading, float sight);
    std::optional<Vector2> ChooseWay(Vector2 heading, Course& course) const;
    /// The first open direction when turning from `heading` to that side; nothing if that would be turning back.
    std::optional<Vector2> WayRound(Vector2 heading, int side) const;
    const Fan* FanAround(Vector2 direction) const;
    Vector2 WayOutOfOverlaps(int index, std::span<const int> neighbours) const;

    WalkerGrid grid_;
    std::vector<Stride> strides_;
    // Of the step that is running.
    std::span<const Walker> walkers_;
    float seconds_ = 0;
    /// Of the walker who is being steered.
    std::vector<Fan> fans_;
};
