#include "act/actors/ActorMgr.h"
#include "act/harness/BattleTestManager.h"
#include "act/motion/LocationMgr.h"
#include "act/running/ActMgr.h"
#include "engine/maths/MathsFields.h"
#include "engine/tasks/Task.h"
#include "engine/ui/controls/Button.h"
#include "tools/stage/ActStage.h"

/// A button of the scene "ActStage": plays an act set or a timeline, or cancels an act set. An act set is cancelled by
/// its cookie, the id with which it was started.
class StageCue final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("set", &StageCue::set_);
        fields.Field("args", &StageCue::args_);
        fields.Field("cookie", &StageCue::cookie_);
        fields.Field("timeline", &StageCue::timeline_);
        fields.Field("walker", &StageCue::walker_);
        fields.Field("stroll", &StageCue::stroll_);
    }

private:
    using ActMgr = Qelt::Act::ActMgr;
    using Harness = Qelt::Act::Test::BattleTestManager;

    void FirstFrame() override { Owner().GetComponent<Button>()->onClick.Add(Bind(this, &StageCue::OnClick)); }

    void OnClick() {
        ActStage& stage = *Owner().GetComponentAbove<ActStage>();
        if (!timeline_.empty()) {
            stage.Announce("Playing the timeline " + timeline_);
            Harness::PlayTimeline(timeline_);
        } else if (set_.empty()) {
            stage.Report("Cancelling the " + cookie_);
            ActMgr::CancelActSet(cookie_);
        } else {
            stage.Announce("Playing " + set_);
            Play({args_.begin(), args_.end()});
        }
    }

    void Play(Qelt::ExternalArgs args) {
        if (cookie_.empty())
            Harness::PlayActSet(set_, std::move(args));
        else
            ActMgr::StartActSet(set_, cookie_, std::move(args));
        const auto walker = Qelt::Act::ActorMgr::GetActor(walker_);
        if (walker && !isStrolling_) StartTask(Stroll(walker));
    }

    Task Stroll(std::shared_ptr<Qelt::Act::Actor> walker) {
        constexpr float kPace = 0.9f;
        isStrolling_ = true;
        const Vector3 home = walker->GetPosition();
        const Quaternion bearing = walker->GetRotation();
        for (const Vector3 step : stroll_) {
            walker->LookAt(home + step);
            const float seconds = Distance(walker->GetPosition(), home + step) / kPace;
            const LocationMgr::Controller move = LocationMgr::Move(walker->ActorNode(), home + step, seconds);
            while (!move->IsFinished()) {
                // Checked in every frame, because the actor returns to "idle" after its own skill, and when its tab is
                // shown again.
                if (walker->IsPlayingAnimation("idle") && !walker->IsFadingAnimation()) walker->PlayAnimation("move");
                co_await Wait::NextFrame();
            }
        }
        walker->SetRotation(bearing);
        if (walker->IsPlayingAnimation("move")) walker->PlayAnimation("idle");
        isStrolling_ = false;
    }

    std::string set_;
    std::map<std::string, std::string> args_;
    /// The key of the running act set (see `ActMgr`). If empty, the act set gets a new key at each start.
    std::string cookie_;
    std::string timeline_;
    /// The name of an actor that starts to walk when the act set starts. `stroll_` contains the points of the walk,
    /// relative to the actor's position at the start of the walk.
    std::string walker_;
    std::vector<Vector3> stroll_;
    bool isStrolling_ = false;
};

REGISTER_TYPE(StageCue);
