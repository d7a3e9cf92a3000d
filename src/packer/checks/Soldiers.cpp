#include "packer/checks/Soldiers.h"

#include <set>

#include "base/Format.h"
#include "base/Lines.h"
#include "battle/animation/AutoAnimator.h"
#include "battle/armies/ArmyFormationUtils.h"
#include "battle/effects/TSEffect1.h"
#include "battle/registry/SpriteConfig.h"
#include "engine/content/Content.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/SceneObject.h"
#include "packer/checks/TableFile.h"

namespace Packer {
namespace {

/// The longest time that a melee soldier may wait between two attacks, in seconds. After half a second, the battle
/// would treat the waiting soldier as blocked and move it aside.
constexpr float kMaxWait = 0.25f;

template <class Part>
Ref<Part> PartOf(SceneObject& soldier, std::string_view child, std::string_view what) {
    const Ref<SceneObject> object = soldier.Find(child);
    const Ref<Part> part = object ? object->GetComponentBelow<Part>(Among::All) : nullptr;
    return part ? part : throw std::runtime_error(Format("a soldier needs a child \"{0}\" with {1}", child, what));
}

/// Returns the names of the animation's frames, one per line. If the frames are in an atlas, caches their names,
/// because loading the atlas in each run is too slow.
std::string FrameNames(PackJob& job, const AutoAnimator& animator) {
    std::string names;
    for (const Ref<Sprite>& frame : animator.m_arrSubSprite) names += frame ? frame->Name() + "\n" : "";
    const PackedAsset* atlas = job.assets.Find(animator.frames);
    if (!atlas) return names;
    return std::string(AsText(job.cache.Get("names in " + atlas->path, atlas->fingerprint, [&] {
        std::string inAtlas;
        for (const auto& [name, frame] : Content::Load<SpriteAtlas>(atlas->path)->Sprites()) inAtlas += name + "\n";
        return ToBytes(inAtlas);
    })));
}

/// Throws if the template lacks something that a soldier needs, such as a frame. Returns the duration of the attack
/// animation in seconds. Assumes that the game runs at 60 frames per second.
float CheckTemplate(PackJob& job, const PackedAsset& asset) {
    const Ref<SceneObject> soldier = Content::Load<SceneObject>(asset.path);
    if (!soldier || !soldier->GetComponent<NavigationAgent>()) throw std::runtime_error("a soldier needs an agent");
    PartOf<SpriteRenderer>(*soldier, "Anim", "a sprite renderer");
    PartOf<SpriteRenderer>(*soldier, "shadow", "a sprite renderer");
    if (!PartOf<Game::Effect::TSEffect1>(*soldier, "Die", "an effect")->IsAutoDestory) {
        throw std::runtime_error("\"Die\" needs IsAutoDestory, or dead soldiers never return to their pool");
    }
    const Ref<AutoAnimator> animator = PartOf<AutoAnimator>(*soldier, "Anim", "an animator");

    const std::string names = FrameNames(job, *animator);
    const auto count = [&, frames = SplitLines(names)](std::string_view state, std::string_view direction) {
        const std::string start = Format("{0}_{1}_{2}_", soldier->Name(), state, direction);
        const auto found =
            std::ranges::count_if(frames, [&](std::string_view name) { return name.starts_with(start); });
        return found > 0 ? found : throw std::runtime_error(Format("there is no frame {0}1", start));
    };
    for (const char* state : {"idle", "move", "fight", "cheer"}) {
        for (const char* direction : {"up", "leftup", "left", "leftdown", "down"}) count(state, direction);
    }
    const size_t rateAt =
        std::ranges::find(animator->m_arrFPSKey, SpriteAnimStateEnum::ANIM_ATTACK) - animator->m_arrFPSKey.begin();
    const int rate =
        rateAt < animator->m_arrFPSValue.size() ? animator->m_arrFPSValue[rateAt] : AutoAnimator::kDefaultRate;
    return count("fight", "up") * (1.0f / rate + 1.0f / 60);
}

/// Maps each template path to the duration of the attack. The duration is empty if the template is not valid.
using AttackSeconds = std::map<std::string, std::optional<float>>;

bool IsRanged(const TableRow& army) { return army.Number("AtkRangeMin") > 0; }

/// The battle replaces an army of any other size by a single soldier.
bool HasFormation(const TableRow& army) {
    const int count = Cfg::H::CParse::ReadInteger(army.Text("ArmyCount"));
    return count == ArmyConfig::ARMY_NUM1 ||
           ArmyFormationUtils::GetArmyFromationFormArmyNum(count) != PlayerArmyFormationEnum::ONLY_ONE;
}

void CheckArmy(const TableRow& army, float largestRadius, const AttackSeconds& attacks) {
    const float reach = army.Number("AtkRangeMax") / 2;
    army.Require(reach > army.Number("CollisionR") + largestRadius,
                 "AtkRangeMax: half of it must exceed the soldier's radius plus the largest radius");
    if (IsRanged(army)) {
        army.Require(army.Number("AtkRangeMin") <= reach,
                     "AtkRangeMin: a ranged soldier must halt within half of AtkRangeMax");
    } else if (const std::optional<float> attack = attacks.at(army.Text("selfPrefab"))) {
        army.Require(army.Number("ShootSpeed") / 1000 < *attack + kMaxWait,
                     "ShootSpeed: a melee soldier must be ready soon after the frames of its attack");
    }
}

}  // namespace

void CheckSoldiers(PackJob& job) {
    // Stop after a problem, because the checks below could report the same fault again.
    if (!job.problems.IsEmpty()) return;
    const std::optional<TableFile> armies = TableFile::Read(job, *Cfg::H::CTypeName::Find("ArmyCfg"));
    if (!armies) return;

    AttackSeconds attacks;
    float largestRadius = 0;
    for (const TableFile::Line& line : armies->Lines()) {
        const TableRow army{*armies, line};
        largestRadius = std::max(largestRadius, army.Number("CollisionR"));
        for (const char* column : {"selfPrefab", "enemyPrefab"}) attacks.try_emplace(army.Text(column));
    }
    for (auto& [path, seconds] : attacks) {
        const PackedAsset* asset = job.assets.Find(path);
        if (asset) job.Attempt(*asset, [&] { seconds = CheckTemplate(job, *asset); });
    }
    std::set<int> reportedKinds;
    for (const TableFile::Line& line : armies->Lines()) {
        const TableRow army{*armies, line};
        const int kind = Cfg::H::CParse::ReadInteger(army.Text("ArmyType"));
        if (!HasFormation(army) && reportedKinds.insert(kind).second)
            army.Require(false, "ArmyCount: an army must have 1, 3, 5, 7 or 9 soldiers");
        if (IsRanged(army) == SpriteConfig::IsLongRangeSprite(kind)) {
            CheckArmy(army, largestRadius, attacks);
        } else if (reportedKinds.insert(kind).second) {
            army.Require(false, Format("AtkRangeMin makes kind {0} a {1} soldier, but SpriteConfig.h does not", kind,
                                       IsRanged(army) ? "ranged" : "melee"));
        }
    }
}

}  // namespace Packer
