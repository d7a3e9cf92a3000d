#pragma once

#include "act/data/ActAssetFilter.h"
#include "act/running/ActSet.h"
#include "engine/object/Callback.h"

namespace Qelt::Act {

/// Plays skills that are written as data. The host loads them once and calls `Update` in each frame:
///
///     ActMgr::Init("Assets/Res/Combat/Data/ActFilter.asset", PlaySound);
///     ActMgr::StartActSet("Arrow", "Blue-1 shoots", {{"Caster", "Blue-1"}, {"Target", "Red-0"}});
///
/// The second text is the cookie, the caller's key for the running set; at most one set runs per cookie. Acts and the
/// sound callback may start, cancel and destroy sets at any time. Main thread only.
class ActMgr {
public:
    enum class ActTriggerType { Time, Point, Event };
    using SetsByName = OrderedMap<std::string, Ref<ActSetData>>;
    /// The arguments are the sound's name, volume and time.
    using SoundPlay = Callback<const std::string&, float, float>;

    /// The property with the time of the point for which an act waits.
    static constexpr char kPointTimeProperty[] = "start_time";

    /// Logs and skips what cannot be loaded or parsed.
    static void Init(const std::string& actFilterPath, SoundPlay soundPlay);
    static void DeInit();
    static void Update();
    static SoundPlay& ActSoundPlay();

    /// Cancels the running set with this cookie, unless `name` is unknown. The new set is added at the end of the next
    /// `Update` and first updated in the one after that.
    static bool StartActSet(const std::string& name, const std::string& cookie, ExternalArgs param = {});
    /// Has no effect on a set that is not added yet.
    static void CancelActSet(const std::string& cookie);
    /// Ends all sets except those that are not added yet.
    static void DestroyAllActSet();
    /// Counts running sets, cancelled sets and sets that are not added yet.
    static size_t CountActSets();

    // For a caller that keeps the set to send it events: create it, add it and call its `Start`.
    /// Logs a warning and returns null if the name is unknown.
    static std::shared_ptr<ActSet> CreateActSet(const std::string& name, const std::string& cookie,
                                                ExternalArgs skillArgs = {});
    /// Adds the set in the next `Update`, which cancels the running set with the same cookie.
    static void AddActSetDrive(std::shared_ptr<ActSet> actSet);

    /// Returns null if the kind of act is unknown.
    static std::unique_ptr<Act> CreateAct(ActSet& actionSet, const ActData& actData, PropertiesParameter& para);
    /// Called when an act leaves its set. Does nothing, because `End` has released everything.
    static void DestroyAct(std::shared_ptr<Act> /*act*/) {}

    // The loaded sets. Empty after `Clear`.
    static Ref<ActSetData> GetActSetData(const std::string& name);
    static bool ContainsActSetData(const std::string& name) { return GetActSetData(name) != nullptr; }
    static const SetsByName& ActSetDataMap();
    /// Loads the sets again after `Clear`.
    static std::vector<std::string> GetAllActSetDataName();
    /// Returns the templates in the set's acts, each followed by "#".
    static std::string GetAllPrefabs(const std::string& name);
    /// Parses a set again after its acts were changed.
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
