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

/// Leads a new player through the first battle, card purchase and merge. Screens register a hook for each step, call
/// `Trigger` whenever the step may begin, and call `FinishStep` when the player has completed the step.
class TutorialMgr : public THelper::Ins<TutorialMgr> {
public:
    /// Replaces the step's previous hook.
    void RegisterStepTrigger(TutorStep step, Callback<> hook) { stepAction_[step] = std::move(hook); }

    /// Runs the hook of `step` if `step` is the current step and a save record is loaded.
    void Trigger(TutorStep step);
    /// Triggers the steps in this order. If a hook finishes its step at once, the next step's hook can run too.
    void Trigger(std::initializer_list<TutorStep> steps);

    bool IsCurStep(TutorStep step) const;
    /// If `step` is the current step, hides the hand and saves the next step as the current one, without triggering it.
    void FinishStep(TutorStep step);

private:
    std::map<TutorStep, Callback<>> stepAction_;
};

}  // namespace Game::Tutorial
