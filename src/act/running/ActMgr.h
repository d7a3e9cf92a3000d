#pragma once

#include "act/data/ActAssetFilter.h"
#include "act/running/ActSet.h"
#include "engine/object/Callback.h"

namespace Qelt::Act {

/// Plays skills that are stored as data. A skill is an act set: a list of acts, such as effects, sounds and animations.
/// Call `Init` once and `Update` in each frame:
///
///     ActMgr::Init("Assets/Res/Combat/Data/ActFilter.asset", PlaySound);
///     ActMgr::StartActSet("Arrow", "Blue-1 shoots", {{"Caster", "Blue-1"}, {"Target", "Red-0"}});
///
/// The second argument of `StartActSet` is the cookie: a key that the caller chooses for the running set. A new set
/// cancels the running set with the same cookie. Acts and the sound callback may start, cancel and destroy sets at any
/// time. Main thread only.
class ActMgr {
public:
    enum class ActTriggerType { Time, Point, Event };
    using SetsByName = OrderedMap<std::string, Ref<ActSetData>>;
    /// The arguments are the sound's name, volume and duration in seconds.
    using SoundPlay = Callback<const std::string&, float, float>;

    /// If an act starts at a point (see `ActData::RawStartTime`), this property of the act contains the time of the
    /// point.
    static constexpr char kPointTimeProperty[] = "start_time";

    /// Loads the act sets that the filter lists. Logs and skips sets that cannot be loaded, and acts with an invalid
    /// kind or start.
    static void Init(const std::string& actFilterPath, SoundPlay soundPlay);
    static void DeInit();
    static void Update();
    static SoundPlay& ActSoundPlay();

    /// Starts an act set and cancels the running set with the same cookie. If `name` is unknown, logs a warning,
    /// changes nothing and returns false. The new set is added at the end of the current or next `Update`. Its acts
    /// start in later updates.
    static bool StartActSet(const std::string& name, const std::string& cookie, ExternalArgs param = {});
    /// Does nothing if the set was started but not added yet.
    static void CancelActSet(const std::string& cookie);
    /// Ends all sets, except sets that were started but not added yet.
    static void DestroyAllActSet();
    /// Counts running sets, cancelled sets and sets that are not added yet.
    static size_t CountActSets();

    /// Only creates the set. To run the set, pass it to `AddActSetDrive` and call `ActSet::Start`. Use this function
    /// instead of `StartActSet` to get a pointer to the set, for example to call `ActSet::TriggerEvent`. Returns null
    /// if `name` is unknown.
    static std::shared_ptr<ActSet> CreateActSet(const std::string& name, const std::string& cookie,
                                                ExternalArgs skillArgs = {});
    /// The set is added at the end of the current or next `Update`, which also cancels the running set with the same
    /// cookie.
    static void AddActSetDrive(std::shared_ptr<ActSet> actSet);

    /// Returns null if the kind of act is unknown.
    static std::unique_ptr<Act> CreateAct(ActSet& actionSet, const ActData& actData, PropertiesParameter& para);
    /// Called when an act is removed from its set. Does nothing.
    static void DestroyAct(std::shared_ptr<Act> /*act*/) {}

    // Loaded sets

    static Ref<ActSetData> GetActSetData(const std::string& name);
    static bool ContainsActSetData(const std::string& name) { return GetActSetData(name) != nullptr; }
    static const SetsByName& ActSetDataMap();
    /// Returns the names of the loaded sets. If `Clear` has removed the sets, loads them again first.
    static std::vector<std::string> GetAllActSetDataName();
    /// Returns the values of the properties "prefab", "main_prefab" and "sub_prefab" of the set's acts, each followed
    /// by "#".
    static std::string GetAllPrefabs(const std::string& name);
    /// Parses the set again. Call this after a change of the set's acts.
    static void Refresh(ActSetData& actSetData);
    static void ReloadSkillActionData();
    /// Removes the loaded sets and the sound callback. Running sets continue.
    static void Clear();

    // Loading steps

    /// If two sets have the same name, the first one is used.
    static SetsByName LoadActAssets(const ActAssetFilter& filter);
    static void ParseActSetData();
    static void ParseActSetDataProperties(ActSetData& actSetData);
    static void ParseActDataProperties(ActData& actData, const std::string& actSetName);
    static ActTriggerType CheckActTriggerType(std::string_view value);
};

}  // namespace Qelt::Act
