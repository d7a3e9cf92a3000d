/*
 * Puts projectile effects into the engine's content, writes one valid row into the three tables
 * that describe a shot, and compares the problem lines that CheckProjectiles reports. The
 * fixture's constructor registers the effects, and ProblemsWith builds the tables around the cells
 * that a case changes. Since the unchanged row yields no problem, whatever a case reports comes
 * from its own cells.
 */
#include "packer/checks/Projectiles.h"
#include "tests/support/EngineTest.h"
#include "tests/support/OneRowTables.h"

namespace {

/// An archer that shoots once per second. The arrow flies for half a second.
class ProjectileChecks : public EngineTest {
protected:
    ProjectileChecks() {
        AddEffect("Arrow", R"("ignoreColliderBox": true)");
        AddEffect("Blind", "");
        AddEffect("Brief", R"("ignoreColliderBox": true, "IsAutoDestory": true)");
        AddEffect("Bomb", R"("ignoreColliderBox": true, "FlyType": "ANIMATIONCURVE")");
        AddEffect("Ray", R"("ignoreColliderBox": true, "FlyType": "Beam", "IsAutoDestory": true)");
        AddEffect("Orbit", R"("ignoreColliderBox": true, "FlyType": "CIRCLE")");
        // The single key sets Active to 0 at second 1, the end of the clip. Hit.prefab plays this
        // clip, so it is the valid hit effect, while Arrow.prefab has no clip and serves as the
        // invalid one.
        AddContent("Assets/off.clip",
                   R"({"length": 1, "tracks": [{"path": ".", "property": "Active", "keys": [[1, 0]]}]})");
        AddContent("Assets/Hit.prefab",
                   R"({"components": {"TSEffect1": {}, "ClipPlayer": {"clips": ["Assets/off.clip"]}}})");
    }

    // The fields go unchanged between the braces of TSEffect1, so they must be JSON members
    // separated by commas. An empty text gives an effect without fields.
    static void AddEffect(const std::string& name, const std::string& fields) {
        AddContent("Assets/" + name + ".prefab", R"({"components": {"TSEffect1": {)" + fields + "}}}");
    }

    static std::vector<std::string> ProblemsWith(NamedCells cells) {
        // Insertion leaves the cells that are already there, so the caller's values win over these
        // defaults.
        cells.insert({{"Style", "2"},
                      {"Parma1", "8"},
                      {"BulletEffect", "Assets/Arrow.prefab"},
                      {"Bullet", "1"},
                      {"AttackEffect", "Assets/Hit.prefab"},
                      {"Common", "1"},
                      {"AtkRangeMax", "8"},
                      {"ShootSpeed", "1000"}});
        const TemporaryFolder content;
        for (const char* table : {"BulletCfg", "ArmySkillCfg", "ArmyCfg"}) WriteOneRowTable(content, table, cells);
        Packer::PackJob job(content / ".cache");
        job.assets.AddFolder(content.Path());
        Packer::CheckProjectiles(job);
        return job.problems.Lines();
    }
};

TEST_F(ProjectileChecks, ReportsProjectilesWithoutDamageOrHitEffect) {
    EXPECT_THAT(ProblemsWith({}), testing::IsEmpty());
    // As a common attack this row would be too slow, since even Parma1 4 is reported below. As
    // skill 1 with PerSkill 3 it passes.
    EXPECT_THAT(ProblemsWith({{"Common", "0"}, {"Skill", "1"}, {"PerSkill", "3"}, {"Parma1", "2"}}),
                testing::IsEmpty());
    // Halving Parma1 from 8 to 4 doubles the flight from 0.5 s to 1.00 s. That equals the interval
    // from ShootSpeed 1000, so a tie is already a problem. The Orbit row also clears AttackEffect,
    // so that the missing IsAutoDestory remains its single problem.
    const std::pair<NamedCells, const char*> cases[] = {
        {{{"Style", "0"}}, "BulletCfg.tsv.txt:2: it never flies"},
        {{{"Parma1", "-3"}}, "it never flies"},
        {{{"BulletEffect", ""}}, "BulletEffect must be a TSEffect1"},
        {{{"BulletEffect", "Assets/Blind.prefab"}}, "needs ignoreColliderBox"},
        {{{"BulletEffect", "Assets/Brief.prefab"}}, "must not have IsAutoDestory"},
        {{{"BulletEffect", "Assets/Orbit.prefab"}, {"AttackEffect", ""}}, "needs IsAutoDestory"},
        {{{"BulletEffect", "Assets/Ray.prefab"}}, "ArmySkillCfg.tsv.txt:2: only a projectile that arrives"},
        {{{"Bullet", "0"}}, "only a projectile that arrives"},
        {{{"AttackEffect", "Assets/Arrow.prefab"}}, "whose clip switches it off"},
        {{{"Parma1", "4"}}, "ArmyCfg.tsv.txt:2: skill 1 flies 1.00 s, but is launched again after 1.00 s"},
        {{{"BulletEffect", "Assets/Bomb.prefab"}}, "flies 2.00 s"},
    };
    // ElementsAre with one matcher demands exactly one problem, so a case also fails when its
    // cells trigger a second check.
    for (const auto& [cells, problem] : cases) {
        EXPECT_THAT(ProblemsWith(cells), testing::ElementsAre(testing::HasSubstr(problem)));
    }
}

}  // namespace
