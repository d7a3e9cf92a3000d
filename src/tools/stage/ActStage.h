#pragma once

#include "act/running/ActSet.h"
#include "engine/scene/Component.h"

struct PointerEvent;

/// The main component of the scene "ActStage", which shows the effects of skills. Each skill is an act set, started by
/// a `StageCue` button. This component plays the sounds of the act sets, and reports when the last effect has
/// disappeared. A tap on a soldier sends an event to the act set `tapSetName_`.
class ActStage final : public Component {
public:
    static void Describe(Fields& fields);

    /// Writes the line to the log and to the scene's label.
    void Report(const std::string& line);
    /// Reports a skill before it starts.
    void Announce(const std::string& line);

private:
    /// The state of the scene before the first skill. Used to detect and remove the effects of skills.
    struct ClearState {
        std::vector<Ref<SceneObject>> roots;
        size_t effectPieces = 0;
    };

    void FirstFrame() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    void ShowParade(bool isShown);
    /// Ends all skills and removes their remaining effects.
    void Sweep();
    void AwaitTaps();
    void PassOnTap(Ref<SceneObject> soldier, const PointerEvent& event);

    /// The children are the troops. Their soldiers become actors before the first frame of this component.
    Ref<SceneObject> troops_;
    /// The act set that waits for the event "Tapped". The event has the parameters "Actor", the tapped soldier, and
    /// "Name", the soldier's name.
    std::string tapSetName_;
    /// Shown by the tab "Skills".
    std::vector<Ref<SceneObject>> skills_;
    /// Shown by the tab "Parade".
    std::vector<Ref<SceneObject>> parade_;

    std::shared_ptr<Qelt::Act::ActSet> tapSet_;
    /// Empty while no skill or effect is left.
    std::optional<ClearState> clearState_;
};
