/*
 * Checks how the model configuration is read from XML and what the lookups return for known,
 * unknown and broken models. ModelFile puts a document into a bundle and lets ModelMgr load it, so
 * those tests cover the path from the resource store to the lookup functions. The last test calls
 * the parser directly and reads its list of problems. Lookups answer with defaults instead of
 * failing, and the log shows which cases count as errors.
 */
#include "act/models/ModelMgr.h"

#include "act/models/ModelTable.h"
#include "base/Format.h"
#include "core/resources/manifest/Helper.h"
#include "tests/core/resources/BundleStoreTest.h"

namespace {

using Qelt::ModelMgr;
using Qelt::ModelQuality;
using testing::ElementsAre;
using testing::HasSubstr;

class ModelFile : public BundleStoreTest {
protected:
    void InitWith(const std::string& document) {
        // The document must be in the store before Init, which reads it; with an empty store Init
        // logs a failure.
        Start({{"a.ab", {{AB::Helper::FixTextAssetExt("Assets/Res/Combat/Data/model_config.xml"), document}}}});
        ModelMgr::Init();
    }
};

TEST_F(ModelFile, FindsModelsByIdAndUsesTheDefaultModelForNames) {
    InitWith(R"(<model_config default="plain">
        <model id="rich" name="Rich" display_model="Statue" mbs="0.5">
          <hit_time atk_close="0.3"/> <scale battle_scale="2" intro_scale="3"/> <res low="low.prefab" high="high.prefab"/>
          <action_sound><attack sound_name="clang"/></action_sound> <atk_set remote_set="" close_set="Swing"/>
        </model>
        <model id="plain" name="Plain"><hit_time/><scale/><res/></model></model_config>)");
    EXPECT_THAT(ModelMgr::GetAllModelIDs(), ElementsAre("rich", "plain"));
    const ModelMgr::Record rich = ModelMgr::GetMci("rich"), plain = ModelMgr::DefaultMci();
    EXPECT_EQ(std::tie(rich->DisplayModel, rich->InverseMBS, rich->BattleScale, rich->IntroScale),
              std::tuple("Statue", 0.5f, 2.0f, 3.0f));
    // 'plain' leaves out its optional attributes: the display model falls back to the name, and
    // the numbers fall back to 1.
    EXPECT_EQ(std::tie(plain->DisplayModel, plain->InverseMBS, plain->BattleScale, plain->IntroScale),
              std::tuple("Plain", 1.0f, 1.0f, 1.0f));
    EXPECT_EQ(ModelMgr::GetModelResName("rich", ModelQuality::Low), "low.prefab");
    EXPECT_EQ(ModelMgr::GetModelResName("rich", ModelQuality::High), "high.prefab");
    // An unknown id leads to the default model 'plain'. Its <res> has no file for this quality, so
    // the result is its name.
    EXPECT_EQ(ModelMgr::GetModelResName("nobody", ModelQuality::High), "Plain");
    EXPECT_EQ(ModelMgr::GetHitTime("rich", "atk_close"), 0.3f);
    // A known hit time that the file leaves out is 0 without a message, unlike the unknown 'kick'
    // below.
    EXPECT_EQ(ModelMgr::GetHitTime("plain", "cast_hit_s2_after"), 0);
    EXPECT_EQ(ModelMgr::GetAttackSet("rich", "close_set"), "Swing");
    // An empty attribute counts as no set at all, not as a set with an empty name.
    EXPECT_EQ(ModelMgr::GetAttackSet("rich", "remote_set"), std::nullopt);
    EXPECT_EQ(ModelMgr::GetActionSoundName("rich", "attack"), "clang");
    EXPECT_EQ(ModelMgr::GetActionSoundName("nobody", "attack"), "");
    EXPECT_FALSE(log.Contains("[ModelMgr]"));

    EXPECT_EQ(ModelMgr::GetHitTime("rich", "kick"), 0);
    // A value-initialized quality is 0, which is neither Low nor High.
    EXPECT_EQ(ModelMgr::GetModelResName("rich", ModelQuality{}), "");
    EXPECT_TRUE(log.Contains("[ModelMgr] Failed to get 'kick' from model 'Rich', 0.0f returned."));
    EXPECT_TRUE(log.Contains("Illegal model quality: 0"));

    ModelMgr::ReloadModelConfig();
    // After a reload the default record is still the one from before, while a lookup by id returns
    // a new record. Code that holds a record must not expect it to be the one that GetMci returns
    // later.
    EXPECT_EQ(ModelMgr::DefaultMci(), plain);
    EXPECT_NE(ModelMgr::GetMci("plain"), plain);
}

TEST_F(ModelFile, AMissingFileIsLoggedAndAllFunctionsReturnDefaults) {
    Start({});
    ModelMgr::Init();
    EXPECT_EQ(ModelMgr::GetModelName("anybody"), "");
    // The failure is logged once, by Init; the lookup on the empty table adds no message.
    EXPECT_EQ(log.Count("[ModelMgr]"), 1);
    EXPECT_TRUE(log.Contains("[ModelMgr] Failed to load model config information."));
}

TEST_F(ModelFile, AMissingDefaultModelIsLoggedAsAWarning) {
    InitWith(R"(<model_config><model id="a" name="A"><hit_time/><scale/><res/></model></model_config>)");
    EXPECT_EQ(log.Count("[ModelMgr] Default model config information not found."), 1);
    EXPECT_EQ(ModelMgr::GetModelName("a"), "A");
}

TEST(ModelTables, ABrokenModelIsSkippedAndLogged) {
    // Each text completes an opened <model tag with its attributes and children; the template adds
    // the closing tag. The second value is a part of the complaint.
    const std::pair<const char*, const char*> cases[] = {
        {R"(id="a" name="Second"><hit_time/><scale/><res/>)", "its id is taken"},
        {R"(id="x"><scale/><res/>)", "<hit_time>"},
        {R"(id="x"><hit_time/><res/>)", "<scale>"},
        {R"(id="x"><hit_time/><scale/>)", "<res>"},
        {R"(id="x" mbs="one"><hit_time/><scale/><res/>)", "mbs is not a number"},
        {R"(id="x"><hit_time cast_hit="nan"/><scale/><res/>)", "cast_hit is not a number"},
        {R"(id="x"><hit_time/><scale/><res/><action_sound>bang</action_sound>)", "text"},
        {R"(id="x"><hit_time/><scale/><res/><action_sound><die/><die/></action_sound>)", "<die>"}};
    // The broken model stands between two good ones. It must cause one problem and not stop the
    // parser from reaching 'b', which leaves two models. When the id 'a' repeats, the first model
    // keeps it.
    for (const auto& [model, complaint] : cases) {
        const auto table = Qelt::ModelTable::Parse(Format(R"(<model_config>
            <model id="a" name="First"><hit_time/><scale/><res/></model> <model {0}</model>
            <model id="b"><hit_time/><scale/><res/></model></model_config>)",
                                                          model));
        EXPECT_THAT(table.problems, ElementsAre(HasSubstr(complaint)));
        EXPECT_EQ(table.models.Size(), 2u);
        EXPECT_EQ((*table.models.Find("a"))->Name, "First");
    }
    // An empty text, an unclosed root and a wrong root are one problem each.
    for (const char* document : {"", "<model_config>", "<models/>"})
        EXPECT_EQ(Qelt::ModelTable::Parse(document).problems.size(), 1u) << document;
}

}  // namespace
