/*
 * Follows the references from armies to skills to bullets to effect templates, and checks whether
 * the values along this path fit together. CheckBullet and CheckHitEffect look at single rows of
 * the bullet and skill tables. CheckFlight then combines an army, a skill and a bullet to compare
 * flight time with the pause between launches. It runs only if the earlier checks found nothing,
 * because the time calculation relies on valid bullets.
 */
#include "packer/checks/Projectiles.h"

#include <set>

#include "base/Format.h"
#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/ArcMoves.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/scene/SceneObject.h"
#include "packer/checks/TableFile.h"

namespace Packer {
namespace {

using Game::Effect::FlyEnum;
using Game::Effect::TSEffect1;

// Compares the first cell of each row as text and returns the first match, or nothing if no row
// has this id.
std::optional<TableRow> RowWithId(const TableFile& file, const std::string& id) {
    const auto line = std::ranges::find(file.Lines(), id, [](const auto& each) { return each.cells.front(); });
    return line == file.Lines().end() ? std::nullopt : std::optional(TableRow{file, *line});
}

// Returns null for an empty path, for a template that does not load and for one without the
// component, so callers need only one test.
Ref<TSEffect1> EffectAt(const std::string& path) {
    const Ref<SceneObject> root = path.empty() ? nullptr : Content::Load<SceneObject>(path);
    return root ? root->GetComponent<TSEffect1>() : nullptr;
}

// For these types the damage comes from the effect's reset and not from an arrival, so callers
// judge them by other rules.
bool NeverArrives(const TSEffect1& effect) {
    return effect.FlyType == FlyEnum::Beam || effect.FlyType == FlyEnum::CIRCLE;
}

// Looks only at the first clip and takes the value of the Active track at the clip's end. A last
// value of 0 counts as off, 1 as on. Without a player or a first clip, nothing switches the effect
// off.
bool SwitchesItselfOff(const TSEffect1& effect) {
    const Ref<ClipPlayer> player = effect.Owner().GetComponent<ClipPlayer>();
    if (!player || player->clips.empty() || !player->clips.front()) return false;
    const AnimationClip& clip = *player->clips.front();
    return std::ranges::any_of(clip.tracks, [&](const AnimationTrack& track) {
        return track.path == "." && track.property == AnimatedProperty::Active &&
               track.keys.Evaluate(clip.length) < 0.5f;
    });
}

/// The time from launch to damage for a target at distance `reach`. Treats curved paths as straight lines.
float FlightSeconds(const TableRow& bullet, const TSEffect1& effect, float reach) {
    // The reset deals the damage here, so the distance does not matter.
    if (NeverArrives(effect)) return effect.AutoDestoryTime + TSEffect1::kResetDelay;
    // Style 1 has a fixed time; otherwise a reach of 6 at speed 12 takes 0.5 s. CheckBullet must
    // have accepted the row, or the divisor could be 0.
    const float seconds = bullet.Number("Style") == 1 ? bullet.Number("Parma2") : reach / bullet.Number("Parma1");
    const bool isLobbed = effect.FlyType == FlyEnum::ANIMATIONCURVE;
    return isLobbed ? std::max(seconds, Game::Effect::TSEffectAnimationCurveMove::kShortestFlight) : seconds;
}

void CheckBullet(const TableRow& bullet) {
    const float style = bullet.Number("Style");
    bullet.Require((style == 1 && bullet.Number("Parma2") > 0) || (style == 2 && bullet.Number("Parma1") > 0),
                   "it never flies: it needs Style 1 with a time in Parma2, or Style 2 with a speed in Parma1");
    const Ref<TSEffect1> effect = EffectAt(bullet.Text("BulletEffect"));
    // Returns early because the checks below dereference the effect.
    if (!bullet.Require(effect && !effect->IsOnTargetPos, "BulletEffect must be a TSEffect1 that moves")) return;
    bullet.Require(effect->ignoreColliderBox, "its effect needs ignoreColliderBox: soldiers have no colliders");
    if (NeverArrives(*effect))
        bullet.Require(effect->IsAutoDestory, "a beam or circle needs IsAutoDestory: only its reset deals the damage");
    else
        bullet.Require(!effect->IsAutoDestory,
                       "its effect must not have IsAutoDestory: the reset drops the hit effect");
}

void CheckHitEffect(const TableRow& skill, const TableFile& bullets) {
    if (skill.Text("AttackEffect").empty()) return;
    const std::optional<TableRow> bullet = RowWithId(bullets, skill.Text("Bullet"));
    const Ref<TSEffect1> shot = bullet ? EffectAt(bullet->Text("BulletEffect")) : nullptr;
    // A bullet whose effect cannot be loaded passes here, because CheckBullet already reports it.
    skill.Require(bullet && !(shot && NeverArrives(*shot)), "only a projectile that arrives keeps its AttackEffect");
    const Ref<TSEffect1> hit = EffectAt(skill.Text("AttackEffect"));
    skill.Require(hit && SwitchesItselfOff(*hit), "AttackEffect must be a TSEffect1 whose clip switches it off");
}

/// Reports a problem and returns false if the skill is launched again before its projectile arrives.
bool CheckFlight(const TableRow& army, const TableRow& skill, const TableFile& bullets, float attacksApart) {
    const std::optional<TableRow> bullet = RowWithId(bullets, skill.Text("Bullet"));
    const Ref<TSEffect1> effect = bullet ? EffectAt(bullet->Text("BulletEffect")) : nullptr;
    // Without an effect there is no flight to measure, so this does not count as a problem.
    if (!effect) return true;
    // The distance is half of AtkRangeMax. With AtkRangeMax 20 and speed 8, the flight takes 10 /
    // 8 = 1.25 s.
    const float flight = FlightSeconds(*bullet, *effect, army.Number("AtkRangeMax") / 2);
    // ShootSpeed is in milliseconds: 1000 with one attack between launches gives 1 s, too short
    // for a flight of 1.25 s. Equal times are also reported.
    const float pause = attacksApart * army.Number("ShootSpeed") / 1000;
    return flight < pause ||
           army.Require(false, Format("skill {0} flies {1:F2} s, but is launched again after {2:F2} s",
                                      skill.line.cells.front(), flight, pause));
}

}  // namespace

void CheckProjectiles(PackJob& job) {
    // Stop after a problem, because the checks below could report the same fault again.
    if (!job.problems.IsEmpty()) return;
    const auto read = [&](std::string_view table) { return TableFile::Read(job, *Cfg::H::CTypeName::Find(table)); };
    const std::optional<TableFile> bullets = read("BulletCfg"), skills = read("ArmySkillCfg"), armies = read("ArmyCfg");
    if (!bullets || !skills || !armies) return;

    for (const TableFile::Line& line : bullets->Lines()) CheckBullet({*bullets, line});
    for (const TableFile::Line& line : skills->Lines()) CheckHitEffect({*skills, line}, *bullets);
    if (!job.problems.IsEmpty()) return;

    // Reports each skill only once, because hundreds of rows can use the same skill.
    std::set<std::string> reported;
    for (const TableFile::Line& line : armies->Lines()) {
        const TableRow army{*armies, line};
        // The common skill is launched again after one attack interval, the special one after
        // PerSkill + 1. With PerSkill 3, its projectile has four intervals to arrive.
        for (const auto& [key, attacksApart] : {std::pair{"Common", 1.0f}, {"Skill", army.Number("PerSkill") + 1}}) {
            const std::string& id = army.Text(key);
            const std::optional<TableRow> skill = reported.contains(id) ? std::nullopt : RowWithId(*skills, id);
            // A skill that passes is checked again for the next army, because range and ShootSpeed
            // differ between rows.
            if (skill && !CheckFlight(army, *skill, *bullets, attacksApart)) reported.insert(id);
        }
    }
}

}  // namespace Packer
