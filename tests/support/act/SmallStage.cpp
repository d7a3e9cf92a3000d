/*
 * Keeps a miniature set of assets as JSON text in one table and makes it the content that the game
 * code loads. Ship writes the table as one bundle and loads it, which has to happen before
 * soldiers are created or sets are defined. Tests then give the sets acts built from a compact
 * property text, add soldiers and list the scene's objects.
 */
#include "tests/support/act/SmallStage.h"

#include "act/actors/ActorMgr.h"
#include "act/harness/BattleTestManager.h"
#include "act/running/ActMgr.h"
#include "base/Strings.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestStore.h"

namespace Qelt::Act::SmallStage {
namespace {

// The assets refer to each other by path, so a renamed path must change everywhere. The soldier's
// scale doubles the offsets of its children: "Hand" is at 2 * (0 + 0.5, 0.5 + 0.5, 0) = (1, 2, 0).
// Some entries are irregular on purpose and must stay so: "Flawed" lists a path that has no entry
// here and two sets named "A", and "Talk" has times out of order, a disabled entry, one without a
// set and one that gives "Word" twice.
constexpr std::pair<const char*, const char*> kStageAssets[] = {
    {"Assets/Spark.prefab", R"({"scale": [2, 2, 2], "components": {"Trail": {}}})"},
    {"Assets/Smoke.prefab", R"({"scale": [3, 3, 3]})"},
    {"Assets/Ray.prefab", R"({"children": [{"name": "Line", "components": {"Ribbon": {}}}]})"},
    {"Assets/Bolt.prefab", R"({"components": {"LightningChain": {}}})"},
    {"Assets/Storm.prefab", R"({"components": {"StateAnimator": {"states": "Assets/Storm.states"}}})"},
    {"Assets/Storm.states", R"({"layers": [{"start": "On", "states": {"On": {}, "End": {}}},
                                           {"start": "On", "states": {"On": {}, "End": {}}}]})"},

    {"Assets/Soldier.prefab", R"({"scale": [2, 2, 2],
        "components": {"StateAnimator": {"states": "Assets/Soldier.states"}},
        "children": [{"name": "Sheath", "active": false},
                     {"name": "Bip01", "position": [0, 0.5, 0],
                      "children": [{"name": "Hand", "position": [0.5, 0.5, 0], "rotation": [0, 90, 0]}]}]})"},
    {"Assets/Soldier.states", R"({"layers": [{"start": "idle", "states": {"idle": {"clip": "Assets/loop.clip"},
        "run": {"clip": "Assets/loop.clip"}, "strike": {"clip": "Assets/once.clip"}}}]})"},
    {"Assets/loop.clip", R"({"length": 1, "loop": true})"},
    {"Assets/once.clip", R"({"length": 1})"},

    {"Assets/Res/Track/track_assets.asset",
     R"({"type": "TrackAssetList", "fields": {"assets": ["Assets/StraightLine.asset", "Assets/Arc.asset"]}})"},
    {"Assets/StraightLine.asset", R"({"type": "TrackInfo", "fields": {"RouteCurve": [[0, 0, 1, 1], [1, 1, 1, 1]]}})"},
    {"Assets/Arc.asset", R"({"type": "TrackInfo", "fields": {"RouteCurve": [[0, 0, 1, 1], [1, 1, 1, 1]],
        "YMoveCurve": [[0, 0], [0.5, 4], [1, 0]], "frameRandomOffsetY": [0, 1, 0]}})"},

    {Test::BattleTestManager::kFilterPath, R"({"type": "ActAssetFilter", "fields": {"assets": [
        {"path": "Assets/A.asset"}, {"path": "Assets/B.asset", "excluded": true},
        {"path": "Assets/Say.asset"}, {"path": "Assets/Play.asset"}]}})"},
    {"Assets/Flawed.asset", R"({"type": "ActAssetFilter", "fields": {"assets": [
        {"path": "Assets/Missing.asset"}, {"path": "Assets/A.asset"}, {"path": "Assets/SecondA.asset"},
        {"path": "Assets/B.asset"}]}})"},
    {"Assets/A.asset", R"({"type": "ActSetData", "fields": {"Name": "A"}})"},
    {"Assets/SecondA.asset", R"({"type": "ActSetData", "fields": {"Name": "A", "Description": "The second"}})"},
    {"Assets/B.asset", R"({"type": "ActSetData", "fields": {"Name": "B", "SCType": "SCT_SHOW_TIME"}})"},
    {"Assets/Say.asset", R"({"type": "ActSetData", "fields": {"Name": "Say", "AllActData": [
        {"type": "ActSound", "RawProperties": [["name", "string", "#Word"]]}]}})"},
    {"Assets/Play.asset", R"({"type": "ActSetData", "fields": {"Name": "SkillTestTimeline", "AllActData": [
        {"type": "ActActSetTimeline", "RawProperties": [["asset_name", "string", "#AssetName"]]}]}})"},
    {"Assets/Res/Combat/Data/Timelines/Talk.asset", R"({"type": "SkillTimeline", "fields": {"actSets": [
        {"time": 1, "actSetData": "Assets/Say.asset", "externalArgs": [{"name": "Word", "value": "last"}]},
        {"time": 0.25, "actSetData": "Assets/Say.asset", "enable": false},
        {"time": 0.5},
        {"actSetData": "Assets/Say.asset",
         "externalArgs": [{"name": "Word", "value": "replaced"}, {"name": "Word", "value": "first"}]}]}})"},
};

}  // namespace

void Ship(const TemporaryFolder& folder) {
    TestBundle bundle{"stage.ab"};
    for (const auto& [path, content] : kStageAssets) bundle.assets[path] = content;
    WriteStore(folder, {bundle});
    // The steps depend on each other: the bundle must be on disk before the folder is used, and
    // the manager can load its filter only from loaded bundles.
    Folders::SetData(folder.Path());
    LoadShippedBundles();
    Test::BattleTestManager::Init();
}

// Cuts each part at its first colon and first equals sign, both of which must be present. For
// "size:float=2" these are at 4 and 10, so the name is "size", the type is the 5 characters from
// 5, "float", and the value is "2". The value may contain further colons and equals signs, but no
// "|". Note that AddRawProperty takes the value before the type.
std::shared_ptr<ActData> MakeAct(std::string kind, std::string trigger, std::string_view properties) {
    const auto act = std::make_shared<ActData>(std::move(kind));
    act->RawStartTime = std::move(trigger);
    for (const std::string_view view : Strings::Split(properties, '|')) {
        const std::string text(view);
        const size_t colon = text.find(':'), equals = text.find('=');
        // An empty part adds nothing, so the default argument gives an act without properties.
        if (!text.empty())
            act->AddRawProperty(text.substr(0, colon), text.substr(equals + 1),
                                text.substr(colon + 1, equals - colon - 1));
    }
    return act;
}

void Define(const std::string& setName, ActDataList acts) {
    ActSetData& set = *ActMgr::GetActSetData(setName);
    set.AllActData = std::move(acts);
    // The acts are replaced directly in the manager's data, so the refresh has to come after the
    // change.
    ActMgr::Refresh(set);
}

std::shared_ptr<Actor> AddSoldier(const std::string& name, Vector3 position) {
    const std::shared_ptr<Actor> soldier = ActorMgr::CreateActor(name, "Assets/Soldier.prefab");
    soldier->SetPosition(position);
    return soldier;
}

std::vector<Ref<SceneObject>> AllObjects() {
    std::vector<Ref<SceneObject>> objects = Scenes::Roots();
    // Walks the trees breadth first by appending children to the list that is being read: roots,
    // then their children, then grandchildren. The loop needs an index and a fresh size() in each
    // round, because push_back can move the elements and would invalidate iterators.
    for (size_t index = 0; index < objects.size(); ++index) {
        for (const Ref<SceneObject>& child : objects[index]->Children()) objects.push_back(child);
    }
    return objects;
}

}  // namespace Qelt::Act::SmallStage
