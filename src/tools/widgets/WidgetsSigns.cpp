/*
 * Shows unread counts, a running status line, a reminder and a stage of small components. The tree
 * of unread counts is built once at creation and keeps its numbers while the page is disabled; the
 * stage is copied at each enabling and destroyed at each disabling. Operations change the tree or
 * the stage, and events bring count changes and reward steps back to `ShowDot` and
 * `ShowNextMonkey`.
 */
#include "app/components/MeshMaterialGroup.h"
#include "app/components/SpriteSelector.h"
#include "app/components/TankStateController.h"
#include "app/components/ViewRectDebug.h"
#include "app/reminders/PushMgr.h"
#include "app/reminders/RedPointModule.h"
#include "app/utilities/ColorText.h"
#include "app/utilities/GameServerTimeMgr.h"
#include "app/utilities/PerformMonitor.h"
#include "base/Strings.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"
#include "engine/ui/graphics/Text.h"
#include "net/events/EventMgr.h"
#include "tools/widgets/WidgetsPage.h"

namespace Wn3 {

class WidgetsSigns final : public WidgetsPage {
public:
    static void Describe(Fields& fields) {
        fields.Field("stage", &WidgetsSigns::stageTemplate_);
        fields.Operation("AddNews", &WidgetsSigns::AddNews);
        fields.Operation("ReadAll", &WidgetsSigns::ReadAll);
        fields.Operation("Remind", &WidgetsSigns::Remind);
        fields.Operation("Change", &WidgetsSigns::Change);
    }

private:
    void WhenCreated() override {
        // Parents are added before their children, because each child names its parent.
        menu_.AddNodeToTree("Menu");
        for (const char* part : {"Mail", "Quests"}) menu_.AddNodeToTree(part, "Menu");
        for (const char* entry : {"Letters", "Gifts"}) menu_.AddNodeToTree(entry, "Mail");
        menu_.AddNodeToTree("Daily", "Quests");
        monitor_ = Owner().AddComponent<PerformMonitor>();
    }

    void WhenEnabled() override {
        // Both events are registered with `this` as the owner, so that a single call in
        // `WhenDisabled` removes them. Without that call, a handler could run after the stage is
        // destroyed.
        EventMgr::RegisterEvent(TEventType::RedPointNumChange, Bind(this, &WidgetsSigns::ShowDot), this);
        EventMgr::RegisterEvent(TEventType::ShowNextReward, Callback<>(Bind(this, &WidgetsSigns::ShowNextMonkey)),
                                this);
        // Must come before the first `OnStage`, which searches in this copy.
        stage_ = Templates::Copy(*stageTemplate_);
        Gizmo::SetShown(true);
        OnStage<ViewRectDebug>()->SetViewRect("Stage", {497.2f, -1, 5.6f, 2}, Color::White());
    }

    void WhenDisabled() override {
        EventMgr::UnregisterEvent(this);
        Gizmo::SetShown(false);
        Destroy(stage_);
    }

    // Rebuilds the text in every frame. Line breaks in the monitor's text become spaces, so that
    // they do not split the marquee.
    void EachFrame() override {
        Owner()
            .Find("Marquee/Text")
            ->GetComponent<Text>()
            ->SetText(Format("{0} {1}   {2} {3}", ColorText::FormatColorText("Server time", ColorText::YELLOW),
                             GameServerTimeMgr::Time() / 1000, ColorText::FormatColorText("Load", ColorText::GREEN),
                             Strings::ReplaceAll(monitor_->GetFPS(), "\n", "  ")));
    }

    void AddNews(std::string entry) { menu_.AddRedPointNumOfNode(entry, 1); }
    void ReadAll() {
        menu_.TraverseRedpointTree([this](const std::string& node) { menu_.SetRedPointNumOfNode(node, 0); });
    }

    // Takes the node's name from argument 1 and reads the count from the tree. A node without a
    // "Dot" object in the page gets a line in the log instead.
    void ShowDot(EventArgs& change) {
        const auto& node = change.Get<std::string>(1);
        const int count = menu_.GetRedPointNumOfNode(node);
        const Ref<SceneObject> dot = Owner().Find(node + "/Dot");
        if (!dot) return Report(Format("{0}: {1} unread", node, count));
        dot->SetActive(count > 0);
        dot->GetComponentBelow<Text>(Among::All)->SetText(Format("{0}", count));
    }

    void Remind() {
        PushMgr::I().Init();
        // The reminder is due 5000 milliseconds after the current local time.
        PushMgr::I().ScheduleNotification(1, "Your chest is full", "Come and empty it.",
                                          DateTime{Time::LocalTicks()}.AddMilliseconds(5000));
        Report("Go to another window to be reminded");
    }

    void Change() {
        constexpr std::array kTankStates{CompleteTankState::CHARGING_HALF, CompleteTankState::FILLED_FULL,
                                         CompleteTankState::FILLED_EMPTY};
        // The increment comes after the state is picked and before the material is: the first
        // press uses state 0 and material 1, the second state 1 and material 0. With 3 states and
        // 2 materials, the pairs repeat after 6 presses.
        OnStage<TankStateController>()->SetState(kTankStates[changes_++ % kTankStates.size()]);
        OnStage<MeshMaterialGroup>()->SetMaterialIndex(changes_ % 2);
        OnStage<ClipPlayer>()->Play();
    }

    void ShowNextMonkey() {
        const Ref<SpriteSelector> monkey = OnStage<SpriteSelector>();
        // Wraps to the first sprite: with 4 sprites, index 3 is followed by 0.
        monkey->SetIndex((monkey->Index() + 1) % std::ssize(monkey->sprites));
        Report("The next monkey");
    }

    // Searches the current copy at each call, so no reference to a destroyed stage is kept. Needs
    // an enabled page.
    template <class Part>
    Ref<Part> OnStage() const {
        return stage_->GetComponentBelow<Part>(Among::All);
    }

    Ref<SceneObject> stageTemplate_;
    Ref<SceneObject> stage_;
    Ref<PerformMonitor> monitor_;
    RedPointModule menu_;
    // Not reset with the stage, so the cycle continues on the next copy.
    int changes_ = 0;
};

REGISTER_TYPE(WidgetsSigns);

}  // namespace Wn3
