#pragma once

#include "act/running/ActSet.h"
#include "engine/scene/Component.h"

struct PointerEvent;

/// The host of the scene ActStage. It plays the sounds of acts, drives `LocationMgr`, turns a tap on a soldier into an
/// event, and tells when the last effect has left. Its buttons are `StageCue`s.
class ActStage final : public Component {
public:
    static void Describe(Fields& fields);

    /// Writes the line to the log, and onto the card.
    void Tell(const std::string& line);
    /// Tells of a skill that is about to begin.
    void Announce(const std::string& line);

private:
    /// What was in the scene before the first skill.
    struct Rest {
        std::vector<Ref<SceneObject>> roots;
        size_t effectPieces = 0;
    };

    void FirstFrame() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    void ShowParade(bool isShown);
    /// Ends all skills, and takes away the effects that would linger after them.
    void Sweep();
    void AwaitTaps();
    void PassOnTap(Ref<SceneObject> soldier, const PointerEvent& event);

    /// Its children are the troops, which are made into actors before the stage's first frame.
    Ref<SceneObject> troops_;
    /// The set that waits for the event "Tapped", which brings the soldier as "Actor" and his name as "Name".
    std::string tapSetName_;
    /// What the tab of the skills shows.
    std::vector<Ref<SceneObject>> skills_;
    /// What the tab of the parade shows.
    std::vector<Ref<SceneObject>> parade_;

    std::shared_ptr<Qelt::Act::ActSet> tapSet_;
    /// Nothing while the stage is clear.
    std::optional<Rest> rest_;
};
