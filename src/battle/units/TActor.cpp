/*
 * Assembles a soldier from its data and its model and takes it through reuse. `Init` sets the
 * data, then `Startup` asks the load component for the model. A new model comes back as an event,
 * whose handler wires up the components and reads the army row; a kept model causes no event, so
 * the row is read directly. `IsInitDone` marks the end of either path, and `Reset` needs it to
 * place and show the unit. The navigation agent doubles as the sign that a usable model is
 * present.
 */
#include "battle/units/TActor.h"

#include "base/Strings.h"
#include "battle/animation/AutoAnimator.h"
#include "battle/effects/TSEffect1.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/ColorUtils.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/SoldierModel.h"
#include "core/log/D.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/Material.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/SceneObject.h"
#include "foundation/config/rows/CArmyCfg.h"

using Game::Level::FakeTypeEnum;

namespace {

/// Returns the camp that determines the unit's colours. Units of the idle battle on the home screen have no
/// `SpriteCamp`, so their `FakeType` is used.
SpriteCampEnum CampOfColours(const SpriteData& data) {
    if (data.SpriteCamp != SpriteCampEnum::CAMP_NONE || !data.IsOfIdleBattle()) return data.SpriteCamp;
    return data.FakeType == FakeTypeEnum::SELF_FAKE ? SpriteCampEnum::CAMP_SELF : SpriteCampEnum::CAMP_ENEMY;
}

/// Sets the colour of a material with the shader `SoliderWithColor`, for all units that share the material. The current
/// soldiers do not use this shader, because they have a picture for each camp.
void Tint(Material& material, const std::string& text) {
    const Ref<Shader> shader = material.GetShader();
    if (!shader || !Strings::Contains(shader->Name(), "SoliderWithColor")) return;
    // A text that is no colour is reported, and the material keeps its colour.
    if (const std::optional<Color> color = ColorUtils::ColorFromRGBAString(text))
        material.SetColor("_Color", *color);
    else
        ContentFaults::Report(Format("ArmyCfg: \"{0}\" is no colour", text));
}

}  // namespace

// The listener is added once, in the constructor, and so serves each model the unit loads later.
TActor::TActor() { loadComp_.eventListener.Add(Bind(this, &TActor::OnLoadEvent)); }

TActor::~TActor() { Dispose(); }

void TActor::Init(std::shared_ptr<SpriteData> data) {
    Data = std::move(data);
    // Even if the model stays, the unit is not ready until `Startup` has read the new data.
    IsInitDone = false;
    IsActive = true;
}

void TActor::Startup() {
    // Compared before `Load`, which overwrites the stored path.
    const bool keepsModel = loadComp_.currShowModelPath == Data->PrefabPath;
    if (!keepsModel) DropModel();
    loadComp_.Load(Data->PrefabPath);
    // `Load` sends no event for an unchanged path, so the new data must be read here. Without an
    // agent, the earlier load of this path failed, and the unit stays uninitialised.
    if (keepsModel && moveComp_.Agent()) ReadRecord();
}

void TActor::DropModel() {
    IsInitDone = false;
    // Without an agent no model was set up, so there is nothing to halt or hide.
    if (!moveComp_.Agent()) return;
    // Halts while the old agent is still set; the agent is dropped last.
    Halt();
    visibleComp_.SetVisibleSpriteRender(false);
    visibleComp_.SetVisible(false);
    moveComp_.Init(nullptr);
}

void TActor::OnLoadEvent(TEventDispatcher& /*sender*/, const XEventArgs& ea) {
    const auto* const model = std::any_cast<Ref<SceneObject>>(&ea.data);
    if (!model || !*model) return Qelt::D::Error(" 加载不到资源 {0}", loadComp_.currShowModelPath);
    if (!IsActive) return;
    (*model)->SetParent(gameObject(), Keep::World);
    InitModules(**model);
}

void TActor::InitModules(SceneObject& model) {
    const Result<SoldierModel> parts = SoldierModel::Of(model);
    // Leaves before the agent is set, so a later `Startup` with the same path does not take the
    // incomplete model for a usable one.
    if (!parts) return ContentFaults::Report(Format("The soldier {0} {1}", Data->PrefabPath, parts.Error()));

    moveComp_.Init(parts->agent);
    InitSpriteAnimComp(*parts->animator, *parts->body);
    effectComp_.Init(parts->dieEffect, parts->soliderEffect);
    visibleComp_.Init(parts->body, parts->shadow);
    visibleComp_.SetVisible(true);
    // Needs the agent set above, because it writes the radius and the speed to it.
    ReadRecord();
    // The handler is attached before the first switch, so that events from the first state on are
    // handled.
    stateComp_.Init();
    stateComp_.Stand();
}

void TActor::InitSpriteAnimComp(AutoAnimator& animator, SpriteRenderer& body) {
    const SpriteCampEnum colours = CampOfColours(*Data);
    std::string tint = "00000000";
    Ref<Material> material;

    animComp_.Init(animator);
    animComp_.SetAnimState(SpriteAnimStateEnum::ANIM_STAND);
    if (colours == SpriteCampEnum::CAMP_SELF) {
        // The two camps differ only in the idle battle, where `SpriteCamp` is `CAMP_NONE` but the
        // colours are those of `CAMP_SELF`. Such a unit faces SE, while a unit of the player's
        // camp in a fight faces NE.
        animComp_.SetAnimDirection(Data->SpriteCamp == colours ? SpriteDirectionEnum::NE : SpriteDirectionEnum::SE);
        tint = Data->ArmyTable->SelfColor();
        material = animator.m_selfMaterial;
    } else if (colours == SpriteCampEnum::CAMP_ENEMY) {
        animComp_.SetAnimDirection(SpriteDirectionEnum::SW);
        tint = Data->ArmyTable->EnemyColor();
        material = animator.m_enemyMaterial;
    }
    animComp_.UpdateAnim();
    animator.UpdateImmediately();

    // A unit without a camp keeps the material of its model.
    if (material) body.SetSharedMaterial(material);
    if (body.SharedMaterial()) Tint(*body.SharedMaterial(), tint);
}

void TActor::ReadRecord() {
    const float radius = Data->ArmyTable->CollisionR();
    // A radius of zero, a negative one, NaN or infinity leaves the agent's own radius in place.
    // NaN fails the first comparison.
    if (radius > 0 && std::isfinite(radius)) moveComp_.Agent()->radius = radius;
    moveComp_.SetPrewarMoveSpeed();
    fightComp_.Init();
    effectComp_.InitSkills();
    prewarComp_.Init();
    // Set last, because `SetArea` and `StartSpritePrewarBehavior` rely on it.
    IsInitDone = true;
}

void TActor::Halt() {
    prewarComp_.Cancel();
    effectComp_.Reset();
    fightComp_.Reset();
    stateComp_.Stand();
}

void TActor::Reset(Vector3 pos, SoliderAreaEnum areaType) {
    Data->IsDie = false;
    Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, Data->ArmyTable->MaxHp());
    // The data is revived even without a model; the steps below need the components.
    if (!IsInitDone) return;

    Halt();
    moveComp_.Enable(true);
    moveComp_.SetInitPosition(pos);
    // Undoes a war speed left over from the last fight.
    moveComp_.SetPrewarMoveSpeed();
    SetArea(areaType);

    if (const SpriteCampEnum colours = CampOfColours(*Data); colours != SpriteCampEnum::CAMP_NONE) {
        animComp_.SetAnimDirection(colours == SpriteCampEnum::CAMP_SELF ? SpriteDirectionEnum::NE
                                                                        : SpriteDirectionEnum::SW);
    }
    // Show the new frame first. Otherwise the last frame before the unit's death would be visible for a moment.
    UpdateAnimImmediately();
    visibleComp_.SetVisibleSpriteRender(true);
    visibleComp_.SetVisible(true);
}

void TActor::SetArea(SoliderAreaEnum areaType) {
    Data->AreaType = areaType;
    // Runs after the area is stored, because the behaviour copies `AreaType` from the data.
    prewarComp_.Init();
    if (!IsInitDone || Data->IsOfIdleBattle()) return;
    // Removed before it is added, so that the unit is not listed under its old area as well.
    SpriteManager::I().ControllerOf(Data->SpriteCamp).RemoveAreaSprite(*this);
    SpriteManager::I().AddAreaSprite(Data->SpriteCamp, areaType, *this);
}

void TActor::UpdateAnimImmediately() const {
    if (const Ref<AutoAnimator> animator = animComp_.Anim()) animator->UpdateImmediately();
}

TActor::Facts TActor::FactsForEffects() const {
    return {.isDead = Data->IsDie,
            .isOfIdleBattle = Data->IsOfIdleBattle(),
            .camp = static_cast<int>(Data->SpriteCamp),
            .id = Data->Id};
}
