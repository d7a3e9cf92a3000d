#pragma once

#include "act/running/ActSet.h"
#include "engine/scene/Component.h"

struct PointerEvent;

/// The main component of the scene "ActStage", which shows the effects of skills. Each skill is an act set: a list of
/// acts, such as animations and effects. A `StageCue` button starts a skill. A tap on a soldier triggers an event of
/// another act set. This component plays the sounds of the act sets, and reports when the last effect has disappeared.
class ActStage final : public Component {
public:
    static void Describe(Fields& fields);

    /// Writes the line to the log and to the scene's label.
    void Report(const std::string& line);
    /// Reports a skill. Must be called before the skill starts, so that the stage can detect the skill's effects.
    void Announce(const std::string& line);

private:
    /// The state of the scene while no skill is playing. Used to detect and remove the effects of skills.
    struct ClearState {
        std::vector<Ref<SceneObject>> roots;
        size_t effectPieces = 0;
    };

    void FirstFrame() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    void ShowParade(bool isShown);
    /// Ends the running skills, and removes the root objects with effects that the skills have added to the scene.
    void Sweep();
    void AwaitTaps();
    void PassOnTap(Ref<SceneObject> soldier, const PointerEvent& event);

    /// The parent of the troops. Must come before this component in the scene. Otherwise, `FirstFrame` does not find
    /// the soldiers' actors.
    Ref<SceneObject> troops_;
    /// The name of the act set that handles taps on soldiers. Each tap triggers the event "Tapped" with two parameters:
    /// "Actor" is the tapped soldier, and "Name" is the soldier's name.
    std::string tapSetName_;
    /// The objects that are visible on the tab "Skills".
    std::vector<Ref<SceneObject>> skills_;
    /// The objects that are visible on the tab "Parade".
    std::vector<Ref<SceneObject>> parade_;

    std::shared_ptr<Qelt::Act::ActSet> tapSet_;
    /// Empty while no skill is playing and no effect remains.
    std::optional<ClearState> clearState_;
};
