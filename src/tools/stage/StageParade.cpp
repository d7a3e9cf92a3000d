#include "act/actors/ActorMgr.h"
#include "act/formations/FormationController.h"
#include "act/formations/FormationMgr.h"
#include "act/models/BakeAnim.h"
#include "act/models/ModelMgr.h"
#include "act/motion/ActorMotion.h"
#include "act/motion/LocationMgr.h"
#include "act/running/ActMgr.h"
#include "base/Format.h"
#include "engine/content/Content.h"
#include "engine/scene/Templates.h"
#include "engine/tasks/Task.h"
#include "engine/ui/controls/Button.h"
#include "tools/stage/ActStage.h"

/// Handles the controls of the tab "Parade" in the scene "ActStage". The button "Reinforce" fills the next slot of a
/// formation with soldiers of the next model in the model table.
class StageParade final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("formation", &StageParade::formationPath_);
        fields.Field("mark", &StageParade::mark_);
        fields.Field("troop", &StageParade::troop_);
        fields.Field("cart", &StageParade::cart_);
        fields.Field("banner", &StageParade::banner_);
        fields.Field("reinforce", &StageParade::reinforce_);
        fields.Field("dismiss", &StageParade::dismiss_);
        fields.Operation("Aim", &StageParade::Aim);
        fields.Operation("SetGale", &StageParade::SetGale);
    }

private:
    using ActorMgr = Qelt::Act::ActorMgr;
    using ModelMgr = Qelt::ModelMgr;
    using Soldier = std::shared_ptr<Qelt::Act::Actor>;

    /// The x position at which soldiers appear, relative to the troop.
    static constexpr float kGateX = -1.4f;
    static constexpr float kSecondsToAppear = 0.2f;
    static constexpr float kMarchingPace = 1.1f;
    static constexpr float kGaleFactor = 2.5f;

    void FirstFrame() override {
        ModelMgr::Init();
        Qelt::FormationMgr::Init({formationPath_});
        troop_->SetFormation(Content::NameOf(formationPath_));
        for (const Qelt::SlotFormation& slot : Slots()) {
            for (const Vector3 unit : slot.unitsPosition)
                Templates::Copy(*mark_, troop_->Owner())->SetLocalPosition(slot.position + unit);
        }
        breeze_ = banner_->speed;
        reinforce_->onClick.Add(Bind(this, &StageParade::Reinforce));
        dismiss_->onClick.Add(Bind(this, &StageParade::Dismiss));
    }

    std::span<const Qelt::SlotFormation> Slots() const {
        const Ref<Qelt::Formation>& formation = troop_->CurrentFormation();
        return formation ? formation->slotFormations : std::span<const Qelt::SlotFormation>();
    }

    void Report(const std::string& line) { Owner().GetComponentAbove<ActStage>()->Report(line); }

    void Reinforce() {
        const std::vector<std::string> models = ModelMgr::GetAllModelIDs();
        if (models.empty()) return Report("The model table is empty");
        if (filledSlots_ >= Slots().size()) return Report("No slot is free");
        const Qelt::SlotFormation& slot = Slots()[filledSlots_];
        const ModelMgr::Record model = ModelMgr::GetMci(models[filledSlots_++ % models.size()]);
        Report(Format("Calling {0} to the {1}", model->Name, slot.name));
        StartTask(Fill(slot, model));
    }

    Task Fill(Qelt::SlotFormation slot, ModelMgr::Record model) {
        std::vector<LocationMgr::Controller> marches;
        for (const Vector3 unit : slot.unitsPosition) marches.push_back(March(Enlist(*model), slot.position + unit));
        for (const LocationMgr::Controller& march : marches) {
            while (!march->IsFinished()) co_await Wait::NextFrame();
        }
        // If the user has selected another tab, do not play the sound or show the message.
        if (!IsRunning()) co_return;
        if (const std::string sound = ModelMgr::GetActionSoundName(model->ID, "arrive"); !sound.empty())
            Qelt::Act::ActMgr::ActSoundPlay()(sound, 1, 0);
        Report(Format("{0} holds the {1}", model->Name, slot.name));
    }

    Soldier Enlist(const Qelt::ModelConfigInfo& model) {
        const Soldier soldier = soldiers_.emplace_back(
            ActorMgr::CreateActor(Format("{0}-{1}", model.Name, soldiers_.size()),
                                  model.GetModelResName(Qelt::ModelQuality::High), /*async=*/false, /*useCache=*/true));
        soldier->SetParent(troop_->Owner(), Keep::Local);
        soldier->SetScale(Vector3::One() * model.IntroScale);
        LocationMgr::ScaleTo(soldier->ActorNode(), Vector3::One() * model.BattleScale, kSecondsToAppear);
        return soldier;
    }

    static LocationMgr::Controller March(const Soldier& soldier, Vector3 place) {
        soldier->SetLocalPosition({kGateX, place.y, place.z});
        soldier->PlayAnimation("move");
        return LocationMgr::MoveTargetPosition(soldier->ActorNode(), place, std::abs(place.x - kGateX) / kMarchingPace,
                                               [soldier] { soldier->PlayAnimation("cheer"); });
    }

    void Dismiss() {
        StopAllTasks();
        for (const Soldier& soldier : std::exchange(soldiers_, {})) ActorMgr::DestroyActor(soldier, /*useCache=*/true);
        filledSlots_ = 0;
        Report("The troop is dismissed");
    }

    /// `heading` is in degrees from the z axis towards the x axis.
    void Aim(float heading) {
        const Vector3 direction = Quaternion::Euler(0, heading, 0) * Vector3::Forward();
        cart_->SetFireDirection(direction.x, direction.z);
    }

    void SetGale(bool blows) { banner_->ChangeSpeed(blows ? breeze_ * kGaleFactor : breeze_); }

    /// The path of a formation asset. The formation's name must be the file name without the extension.
    std::string formationPath_;
    /// The mark for the position of a unit. Copied for each unit of the formation.
    Ref<SceneObject> mark_;
    Ref<Qelt::FormationController> troop_;
    Ref<ActorMotion> cart_;
    Ref<Qelt::BakeAnim> banner_;
    Ref<Button> reinforce_;
    Ref<Button> dismiss_;

    std::vector<Soldier> soldiers_;
    size_t filledSlots_ = 0;
    float breeze_ = 0;
};

REGISTER_TYPE(StageParade);
