#pragma once

#include "act/data/ActAssetFilter.h"
#include "act/running/ActSet.h"
#include "engine/object/Callback.h"

namespace Qelt::Act {

/// Plays skills that are written as data. A host loads them once and calls `Update` in every frame:
///
///     ActMgr::Init("Assets/Res/Combat/Data/ActFilter.asset", PlaySound);
///     ActMgr::StartActSet("Arrow", "Blue-1 shoots", {{"Caster", "Blue-1"}, {"Target", "Red-0"}});
///
/// The second text is the cookie, the caller's key for that play: at most one set runs under it. Acts and the sound
/// callback may start, cancel and destroy sets at any time. Main thread only.
class ActMgr {
public:
    enum class ActTriggerType { Time, Point, Event };
    using SetsByName = OrderedMap<std::string, Ref<ActSetData>>;
    /// Takes the sound's name, its volume and its time.
    using SoundPlay = Callback<const std::string&, float, float>;

    /// The property by which an act that waits for a point reads when that is.
    static constexpr char kPointTimeProperty[] = "start_time";

    /// What cannot be loaded or parsed is logged and left out.
    static void Init(const std::string& actFilterPath, SoundPlay soundPlay);
    static void DeInit();
    static void Update();
    static SoundPlay& ActSoundPlay();

    /// Cancels what runs under the cookie, unless the name is unknown. The new set joins at the end of the next
    /// `Update`, and has its own first update in the one after.
    static bool StartActSet(const std::string& name, const std::string& cookie, ExternalArgs param = {});
    /// Does not see a set that has yet to join.
    static void CancelActSet(const std::string& cookie);
    /// Ends the sets that have joined.
    static void DestroyAllActSet();
    /// Running sets, cancelled sets and those about to join.
    static size_t CountActSets();

    // For a caller that keeps the set to send it events: create it, add it and `Start` it.
    /// Null, with a warning, for an unknown name.
    static std::shared_ptr<ActSet> CreateActSet(const std::string& name, const std::string& cookie,
                                                ExternalArgs skillArgs = {});
    /// When the set joins, it cancels whatever runs under its cookie by then.
    static void AddActSetDrive(std::shared_ptr<ActSet> actSet);

    /// Null for an act of no known kind.
    static std::unique_ptr<Act> CreateAct(ActSet& actionSet, const ActData& actData, PropertiesParameter& para);
    /// Where an act goes when it leaves its set. It holds nothing that its `End` has not given back.
    static void DestroyAct(std::shared_ptr<Act> /*act*/) {}

    // The loaded sets. After `Clear` there are none.
    static Ref<ActSetData> GetActSetData(const std::string& name);
    static bool ContainsActSetData(const std::string& name) { return GetActSetData(name) != nullptr; }
    static const SetsByName& ActSetDataMap();
    /// After `Clear` it loads the sets again.
    static std::vector<std::string> GetAllActSetDataName();
    /// The templates that the set's acts name, each followed by "#".
    static std::string GetAllPrefabs(const std::string& name);
    /// Parses a set anew after its acts were changed.
    static void Refresh(ActSetData& actSetData);
    static void ReloadSkillActionData();
    /// Forgets the loaded sets and the sound callback. Running sets go on.
    static void Clear();

    // The steps of loading.
    /// Of two sets with one name the first stays.
    static SetsByName LoadActAssets(const ActAssetFilter& filter);
    static void ParseActSetData();
    static void ParseActSetDataProperties(ActSetData& actSetData);
    static void ParseActDataProperties(ActData& actData, const std::string& actSetName);
    static ActTriggerType CheckActTriggerType(std::string_view value);
};

}  // namespace Qelt::Act
