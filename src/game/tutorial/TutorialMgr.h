#pragma once

#include <initializer_list>
#include <map>

#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

namespace Game::Tutorial {

/// The numbers are stored in the save record.
enum class TutorStep {
    STEP_START_DIALOGUE,
    STEP_BATTLE_BTN,
    STEP_FIGHT_DIALOGUE,
    STEP_LEVEL_BTN,
    STEP_SPAWN_SOLIDER,
    STEP_LOTTERY,
    STEP_COMPOSE_BTN,
    STEP_COMPOSE_SOLIDER,
    STEP_FINISH_DIALOGUE,
    STEP_NONE,
};

/// Leads a new player through one battle, one draw and one merge. It knows no screen: each screen registers a hook for
/// its steps, asks for them whenever they might be due, and reports when the player has done what a step wants.
class TutorialMgr : public THelper::Ins<TutorialMgr> {
public:
    /// Replaces the step's earlier hook.
    void RegisterStepTrigger(TutorStep step, Callback<> hook) { stepAction_[step] = std::move(hook); }

    /// Runs the step's hook if the step is the current one. Without a save record no hook runs.
    void Trigger(TutorStep step);
    /// Triggers the steps in this order, so a hook that finishes its step lets a later one run.
    void Trigger(std::initializer_list<TutorStep> steps);

    bool IsCurStep(TutorStep step) const;
    /// If the step is the current one: hides the hand and stores the next step, without asking for it.
    void FinishStep(TutorStep step);

private:
    std::map<TutorStep, Callback<>> stepAction_;
};

}  // namespace Game::Tutorial
