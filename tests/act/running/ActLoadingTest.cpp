/*
 * Checks what ActMgr does with faulty input while loading: missing or repeated sets, a missing
 * filter, and acts or properties that cannot be read. A fault is skipped and logged, and the rest
 * stays usable. The tests load a flawed asset or launch an act with one mistake, then compare the
 * log with the sounds that are still played.
 */
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using ActLoading = ActTest;

TEST_F(ActLoading, AMissingOrRepeatedSetIsSkippedAndLogged) {
    ActMgr::Init("Assets/Flawed.asset", nullptr);
    EXPECT_THAT(log.Errors(), ElementsAre("[ActMgr] Failed to load 'Assets/Missing.asset', it was ignored.",
                                          HasSubstr("'Assets/SecondA.asset' repeats the name 'A'")));
    EXPECT_THAT(ActMgr::GetAllActSetDataName(), ElementsAre("A", "B"));
    EXPECT_EQ(ActMgr::GetActSetData("A")->Description, "");
}

TEST_F(ActLoading, WithoutAFilterThereAreNoSets) {
    ActMgr::Init("Assets/Missing.asset", nullptr);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("Failed to load the filter 'Assets/Missing.asset'")));
    // Set 'A' can be started in other tests; after the failed Init it cannot, so sets loaded
    // earlier do not survive.
    EXPECT_FALSE(ActMgr::StartActSet("A", "!"));
}

TEST_F(ActLoading, GetAllActSetDataNameReloadsAfterClearButNotAfterDeInit) {
    ActMgr::Clear();
    // Has to be asked before the names are read: this query does not reload the sets, but the next
    // one does.
    EXPECT_FALSE(ActMgr::ContainsActSetData("A"));
    EXPECT_THAT(ActMgr::GetAllActSetDataName(), ElementsAre("A", "B", "Say", "SkillTestTimeline"));
    EXPECT_THAT(log.Errors(), IsEmpty());
    ActMgr::DeInit();
    EXPECT_THAT(ActMgr::GetAllActSetDataName(), IsEmpty());
}

TEST_F(ActLoading, InvalidActsAndPropertiesAreSkipped) {
    const struct {
        const char *kind, *trigger, *properties, *error;
        // An empty list means that the act itself was dropped. A list with one empty name means
        // that the act ran and just the faulty property was dropped. Of two equal properties the
        // first counts, so 'a' is played.
        std::vector<std::string> playedSounds;
    } cases[] = {
        {"ActNoise", "0", "", "Invalid act in 'A', unkown act type: ActNoise.", {}},
        {"ActSound", "", "", "Invalid act in 'A', empty start time.", {}},
        {"ActSound", "#Hit,soon", "", "Invalid act in 'A', illegal act trigger time", {}},
        {"ActSound", "#Hit,nan", "", "Invalid act in 'A', illegal act trigger time", {}},
        {"ActSound", "0", "name:string=#", "Invalid external property in 'A', name = name, value = #", {""}},
        {"ActSound", "0", "name:string=@", "Invalid external property in 'A', name = name, value = @", {""}},
        {"ActSound", "0", "name:text=a", "[MixedValue] Act property type 'text' not supported.", {""}},
        {"ActSound",
         "0",
         "name:string=a|name:string=b",
         "Duplication act property, ActSet = A, ActData = ActSound, Property = name",
         {"a"}},
        {"ActSound",
         "#Hit",
         "start_time:float=#Late",
         "Duplication act property, ActSet = A, ActData = ActSound, Property = start_time",
         {""}},
    };
    for (const auto& [kind, trigger, properties, error, playedSounds] : cases) {
        log.Clear();
        sounds.clear();
        // In the last case the trigger has already set start_time, so the property is a
        // repetition. If it won, 'Late' would delay the sound to 100 seconds, far beyond the six
        // steps.
        Launch({MakeAct(kind, trigger, properties)}, {{"Late", "100"}});
        Step(6);
        EXPECT_THAT(log.Errors(), ElementsAre(error));
        EXPECT_EQ(sounds, playedSounds) << error;
        EXPECT_TRUE(IsStageClear()) << error;
    }
}

TEST_F(ActLoading, OnlyTheTemplatesOfADisabledActAreUsed) {
    // The unknown type 'ActNoise' would be logged if this act were loaded; being disabled, it is
    // not. Its two prefab properties are still listed, fade_away is not, and each name is followed
    // by '#'.
    const auto disabled = MakeAct("ActNoise", "0", "sub_prefab:string=b|fade_away:string=x|main_prefab:string=c");
    disabled->Enable = false;
    Define("A", {MakeAct("ActEffect", "0", "prefab:string=a"), disabled});
    EXPECT_THAT(log.Errors(), IsEmpty());
    EXPECT_EQ(ActMgr::GetActSetData("A")->Schedule->ActDataListTime.size(), 1);
    EXPECT_EQ(ActMgr::GetAllPrefabs("A"), "a#b#c#");
    EXPECT_EQ(ActMgr::GetAllPrefabs("Unknown"), "");
}

}  // namespace
}  // namespace Qelt::Act
