/*
 * Checks act data on its own: collecting external keys, converting to and from JSON, copying
 * through the paste board and typing property defaults. MakeAct builds acts from a kind, a start
 * time and a line of properties.
 */
#include "act/data/ActDataUtility.h"
#include "act/kinds/ActProperty.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(ActData, ExternalKeysAreListedOnceInOrderOfAppearance) {
    ActSetData set;
    // A value that begins with "#" names an external key, and a lone "#" names none. The start
    // time counts as well and is listed after the properties.
    set.AddActData(MakeAct("ActEffect", "#Hit,0.5", "a:string=#Caster|b:string=#|c:float=1|d:string=#Target"));
    set.AddActData(MakeAct("ActSound", "Event", "a:string=#Word|b:string=#Caster"));
    // A disabled act still contributes its keys. "Caster" occurs in both acts but is listed once,
    // at its first place.
    set.AllActData.back()->Enable = false;
    EXPECT_THAT(set.AllActData.front()->GetExternalPropertyPairs(),
                ElementsAre(Pair("a", "Caster"), Pair("d", "Target"), Pair("RawStartTime", "Hit,0.5")));
    EXPECT_THAT(set.GetAllExternalPropertyKeys(), ElementsAre("Caster", "Target", "Hit,0.5", "Word"));
}

TEST(ActData, ReadsWhatItWrote) {
    const auto act = MakeAct("ActSound", "#Hit", "volume:float=0.5");
    act->CreateWhenCanceled = true;
    EXPECT_EQ(ToJson(*act)["RawProperties"].ToString(), R"([["volume","float","0.5"]])");
    // Comparing the JSON of both acts also covers CreateWhenCanceled, which is set above.
    EXPECT_EQ(ToJson(*FromJson<ActData>(ToJson(*act))), ToJson(*act));
    // A raw property needs name, type and value. One with two parts makes the whole act
    // unreadable, so the result is null.
    EXPECT_FALSE(FromJson<ActData>(*Json::Parse(R"({"RawProperties": [["volume", "0.5"]]})")));
}

TEST(ActDataUtility, PastesACopyOntoActsOfItsKindOrAsANewAct) {
    const auto source = MakeAct("ActSound", "2", "name:string=bang");
    ActData sound("ActSound"), effect("ActEffect");
    const auto set = Asset::Create<ActSetData>();
    ActDataUtility::CopyAct(*source);
    // The board holds a copy taken at CopyAct, so this later change must not reach the pasted
    // values.
    source->GetRawProperty("name")->value = "changed";

    // Pasting onto another kind of act or onto null does nothing.
    for (ActData* act : {&sound, &effect, static_cast<ActData*>(nullptr)}) ActDataUtility::PasteActValues(act);
    EXPECT_EQ(sound.RawStartTime, "2");
    EXPECT_EQ(sound.GetRawProperty("name")->value, "bang");
    EXPECT_FALSE(effect.ContainsProperty("name"));

    ActDataUtility::PasteActAsNew(set);
    ActDataUtility::PasteActAsNew(set);
    // With an empty board the third paste adds nothing, so the set ends with two acts.
    ActDataUtility::ClearPasteBoard();
    ActDataUtility::PasteActAsNew(set);
    ASSERT_EQ(set->AllActData.size(), 2);
    EXPECT_EQ(set->AllActData[0], set->AllActData[1]);
}

TEST(ActProperty, HasTheTypeOfItsDefault) {
    EXPECT_EQ(*ActProperty("loop", true, "").ValueType, typeid(bool));
    EXPECT_EQ(*ActProperty("count", 1, "").ValueType, typeid(int));
    EXPECT_EQ(*ActProperty("time", 1.0f, "").ValueType, typeid(float));
    EXPECT_EQ(*ActProperty("way", std::vector<Vector3>(2), "").ValueType, typeid(std::vector<Vector3>));
    // Three numbers in a row make a single Vector3 default.
    const ActProperty offset("offset", 1, 2, 3, "From the bone");
    EXPECT_EQ(offset.DefaultValue.GetValue<Vector3>(), (Vector3{1, 2, 3}));
    EXPECT_EQ(offset.Name + ": " + offset.Description, "offset: From the bone");
}

}  // namespace
}  // namespace Qelt::Act
