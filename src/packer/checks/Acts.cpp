/*
 * Checks acts, the filters that list act sets, and the timelines, templates and scenes that use
 * these sets. The values come from loaded content, while the parsed JSON supplies the line for
 * each problem. `CheckAct` compares an act's properties with those its kind really reads, then
 * lets `ActMgr` parse the act and collects what it logs. The names gathered from all filters are
 * then used to check timelines and cues, so filters must be checked before both.
 */
#include "packer/checks/Acts.h"

#include <cmath>

#include "act/actors/Actor.h"
#include "act/data/SkillTimeline.h"
#include "act/kinds/ActKind.h"
#include "act/kinds/LightningChain.h"
#include "act/running/ActMgr.h"
#include "base/Format.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/content/Content.h"
#include "engine/particles/Ribbon.h"
#include "ui/actions/TrackMgr.h"

namespace Packer {
namespace {

using Qelt::ActData;
using Qelt::ActPropertyData;
using Qelt::ActSetData;
using Qelt::MixedValue;
using Qelt::Act::ActKind;
using Qelt::Act::ActMgr;

using Fault = std::optional<std::string>;
using PropertyTypes = std::map<std::string, const std::type_info*, std::less<>>;

/// The type of properties that contain an `Actor`. Such a property cannot have a literal value.
constexpr char kActorType[] = "actor";

std::vector<const PackedAsset*> SettingsOfType(const PackJob& job, const char* type) {
    std::vector<const PackedAsset*> assets = job.assets.OfKind(".asset");
    std::erase_if(assets,
                  [&](const PackedAsset* each) { return !each->document || (*each->document)["type"] != type; });
    return assets;
}

// Gives an empty span for a value that is not an array, so that loops over a missing list do
// nothing. The span refers to `list`, which must outlive it.
std::span<const Json> ElementsOf(const Json& list) {
    return list.IsArray() ? std::span(list.AsArray()) : std::span<const Json>();
}

/// Returns the properties that an act of this kind reads, and their types. Creates a temporary act to record what its
/// constructor reads.
PropertyTypes PropertiesReadBy(const ActKind& kind) {
    PropertyTypes types;
    Qelt::Act::PropertiesParameter para(nullptr);
    // If a property is read twice, the first type is kept. Storing the pointer is fine, because a
    // `type_info` lives until the program ends.
    para.onRead = [&](std::string_view name, const std::type_info& type) { types.emplace(name, &type); };
    Qelt::Act::ActSet set("", ActSetData(), para);
    kind.create(set, para);
    return types;
}

// Finds the name by trial: parses a sample text as each registered type and compares the type of
// the result. If several names share a type, the first one is returned. A type that is not
// registered is taken to be an actor.
std::string TypeNameOf(const std::type_info& type) {
    for (const std::string& name : MixedValue::GetRegisteredTypes()) {
        if (*MixedValue::FromString("0,0,0,0", name)->GetValueType() == type) return name;
    }
    return kActorType;
}

// The NAN stands for text that is not a number, so one test rejects such text as well as infinity
// and NaN.
bool IsFiniteNumber(std::string_view text) { return std::isfinite(Strings::ParseNumber<float>(text).value_or(NAN)); }

// Checks only the form of a literal. For vector3, "1,2,3" passes and "1,2" does not. Words are
// compared without regard to case. Types without a rule here accept any text, except actors, which
// accept none.
bool IsValueOf(const std::string& type, const std::string& text) {
    const std::string word = Strings::ToLower(text);
    const std::vector<std::string_view> parts = Strings::Split(text, ',');
    if (type == "bool") return word == "true" || word == "false";
    if (type == "int") return Strings::ParseNumber<int>(text).has_value();
    if (type == "float") return IsFiniteNumber(text);
    if (type == "vector3") return parts.size() == 3 && std::ranges::all_of(parts, IsFiniteNumber);
    if (type == "track_dir") return word == "fixed" || word == "tangent" || word == "target";
    return type != kActorType;
}

Fault FaultOfTemplate(const std::string& kind, const std::string& path) {
    const Ref<SceneObject> root = Content::Load<SceneObject>(path);
    if (!root) return Format("there is no template '{0}'", path);
    // A link effect may have its Ribbon on an object below the root, but the lightning chain below
    // must be on the root itself.
    if (kind == "ActLinkEffect" && !root->GetComponentBelow<Ribbon>(Among::Active))
        return Format("'{0}' has no Ribbon", path);
    if (kind == "ActLightningChain" && !root->GetComponent<Qelt::Utils::LightningChain>())
        return Format("'{0}' has no LightningChain at its root", path);
    return std::nullopt;
}

Fault FaultOfTracks(std::string_view names) {
    const auto list = Content::Load<Qelt::TrackAssetList>(Qelt::TrackMgr::kGameTracks);
    // The value may list several tracks, as in "a;b". Each name needs an entry in the game's list
    // that also loads as a track, and the first name without one is reported.
    for (const std::string_view name : Strings::Split(names, ';')) {
        const auto isIt = [&](const std::string& path) {
            return Content::NameOf(path) == name && Content::Load<TrackInfo>(path);
        };
        if (!list || std::ranges::none_of(list->assets, isIt))
            return Format("{0} lists no track '{1}'", Qelt::TrackMgr::kGameTracks, name);
    }
    return std::nullopt;
}

Fault FaultOfTimeline(const std::string& name) {
    if (Content::Load<Qelt::Act::SkillTimeline>(Qelt::Act::SkillTimeline::PathOf(name))) return std::nullopt;
    return Format("there is no timeline '{0}'", name);
}

/// Returns an error if the value names an asset, track, timeline or speed type that does not exist. Also returns an
/// error if a template lacks the component that the act needs.
Fault FaultOfReference(const std::string& kind, const std::string& name, const std::string& value) {
    // An empty value is no fault here. `CheckAct` later reports it if the act cannot do without
    // the property.
    if (value.empty()) return std::nullopt;
    if (name == "prefab" || name == "asset_path" || name == "fade_away" || name == "end_effect")
        return FaultOfTemplate(kind, value);
    if (name == "track_id" || name == "track_ids") return FaultOfTracks(value);
    if (name == "asset_name") return FaultOfTimeline(value);
    if (name == "speed_factor" && !EnumByName<Qelt::Act::SpeedControlType>(value))
        return Format("there is no kind of speed '{0}'", value);
    // Catches asset paths in properties that have no rule of their own above.
    if (value.starts_with("Assets/") && !Content::Exists(value)) return Format("there is no asset '{0}'", value);
    return std::nullopt;
}

// Returns the first fault, going from the name to the type to the value. The later tests rely on
// the earlier ones: a value can be judged only once its type is known to be right.
Fault FaultOfProperty(const std::string& kind, const PropertyTypes& types, const ActPropertyData& property) {
    const auto& [name, value, type] = property;
    const auto read = types.find(name);
    if (read == types.end()) return Format("{0} has no property '{1}'", kind, name);
    if (const std::string wanted = TypeNameOf(*read->second); type != wanted)
        return Format("the type of '{0}' is {1}, not {2}", name, wanted, type);
    // Values with these prefixes are not checked as literals. This is also the one way for an
    // actor property to pass, because `IsValueOf` rejects all values of that type.
    if (value.starts_with('#') || value.starts_with('@')) return std::nullopt;
    if (!IsValueOf(type, value)) return Format("'{0}' is not a valid {1}", value, type);
    return FaultOfReference(kind, name, value);
}

// A missing property and an empty one count the same.
bool Fills(ActData& act, std::string_view name) {
    const ActPropertyData* property = act.GetRawProperty(name);
    return property && !property->value.empty();
}

/// Returns the names of the template properties that the act requires. If one of these properties is empty, the act
/// logs an error or shows nothing each time it is played.
std::vector<const char*> TemplatesNeededBy(ActData& act) {
    if (act.type == "ActAreaEffect") return {"prefab", "end_effect"};
    if (act.type == "ActLightningChain") return {"asset_path"};
    // A track effect needs its own template only if `ref_prefab` is empty.
    const bool fliesItsOwn = act.type == "ActTrackEffect" && !Fills(act, "ref_prefab");
    if (act.type == "ActEffect" || act.type == "ActLinkEffect" || fliesItsOwn) return {"prefab"};
    return {};
}

/// Returns the errors that the client would log when it parses the act.
std::vector<std::string> ParseErrorsOf(const ActData& act, const std::string& setName) {
    std::vector<std::string> errors;
    ActSetData set;
    set.Name = setName;
    // The set holds a copy of this one act, so that what is logged can be assigned to the act and
    // the caller's data stays as it is.
    set.AddActData(std::make_shared<ActData>(act));
    // Each message logged while the listener is registered counts as an error, whatever its level.
    // The listener writes to the local `errors`, so it must be removed before the function
    // returns.
    const int listener = Log::AddListener([&](const LogMessage& message) { errors.emplace_back(message.text); });
    ActMgr::Refresh(set);
    Log::RemoveListener(listener);
    return errors;
}

void CheckAct(PackJob& job, const PackedAsset& file, const Json& json, const std::string& setName) {
    const auto addProblem = [&](const Json& place, std::string_view what) {
        job.problems.Add(file.source, place.Line(), what);
    };
    Result<ActData> act = FromJson<ActData>(json);
    // Acts that cannot be read or are disabled are not checked further.
    if (!act || !act->Enable) return;

    // For an unknown kind there are no properties to compare with, so only the checks after this
    // block apply.
    if (const ActKind* kind = ActKind::Find("Qelt.Act." + act->type)) {
        const PropertyTypes types = PropertiesReadBy(*kind);
        bool isValid = true;
        for (size_t index = 0; index < act->RawProperties.size(); ++index) {
            const Fault fault = FaultOfProperty(act->type, types, act->RawProperties[index]);
            // Uses the same index in the JSON array, so that the problem gets the property's line
            // and not the act's.
            if (fault) addProblem(json["RawProperties"].AsArray()[index], *fault);
            // Goes on after a fault, so that one run reports the faults of all properties.
            isValid = isValid && !fault;
        }
        // Skip the other checks, because they could report the same errors again.
        if (!isValid) return;
    }
    for (const std::string& error : ParseErrorsOf(*act, setName)) addProblem(json, error);
    for (const char* name : TemplatesNeededBy(*act)) {
        if (!Fills(*act, name)) addProblem(json, Format("{0} needs '{1}'", act->type, name));
    }
    // The search returns 0 only if the first character is a digit, a dot or a minus. If both are
    // classed as events, "1.5s" is reported, but "hit2" is not, because its first match is at 3.
    if (ActMgr::CheckActTriggerType(act->RawStartTime) == ActMgr::ActTriggerType::Event &&
        act->RawStartTime.find_first_of("0123456789.-") == 0)
        addProblem(json, Format("'{0}' is not a time and would be read as an event", act->RawStartTime));
}

/// Checks a filter, which lists the act sets that `ActMgr` loads. Returns the names of these sets.
std::set<std::string> CheckFilter(PackJob& job, const PackedAsset& file) {
    std::set<std::string> names;
    for (const Json& entry : ElementsOf((*file.document)["fields"]["assets"])) {
        const std::string path = entry["path"].IsString() ? entry["path"].AsString() : "";
        const Ref<ActSetData> set = Content::Load<ActSetData>(path);
        if (!set)
            job.problems.Add(file.source, entry.Line(), Format("there is no act set '{0}'", path));
        else if (!names.insert(set->Name).second)
            job.problems.Add(file.source, entry.Line(), Format("a second set is named '{0}'", set->Name));
    }
    return names;
}

void CheckTimeline(PackJob& job, const PackedAsset& file, const std::set<std::string>& listedSets) {
    for (const Json& item : ElementsOf((*file.document)["fields"]["actSets"])) {
        // Only an explicit false skips the item. An item without this member is checked.
        if (item["enable"] == false) continue;
        const Json& path = item["actSetData"];
        const Ref<ActSetData> set = path.IsString() ? Content::Load<ActSetData>(path.AsString()) : nullptr;
        // A set that loads is not enough: its Name must also be in a filter, because the filters
        // decide what `ActMgr` loads.
        if (!set || !listedSets.contains(set->Name))
            job.problems.Add(file.source, item.Line(), "an item needs an actSetData that a filter lists");
    }
}

/// Checks the `StageCue` and `ActStage` components of an object and its children. Each act set that a component names
/// must be listed in a filter. Each timeline that a component names must exist.
void CheckCues(PackJob& job, const PackedAsset& file, const Json& object, const std::set<std::string>& listedSets) {
    const auto check = [&](const Json& name, const std::function<Fault(const std::string&)>& faultOf) {
        // A name that is absent, empty or not a string is skipped, so objects without these
        // components pass.
        const Fault fault = name.IsString() && !name.AsString().empty() ? faultOf(name.AsString()) : std::nullopt;
        if (fault) job.problems.Add(file.source, name.Line(), *fault);
    };
    const auto faultOfSet = [&](const std::string& name) -> Fault {
        if (listedSets.contains(name)) return std::nullopt;
        return Format("no filter lists an act set '{0}'", name);
    };
    const Json& components = object["components"];
    check(components["StageCue"]["set"], faultOfSet);
    check(components["StageCue"]["timeline"], FaultOfTimeline);
    check(components["ActStage"]["tapSet"], faultOfSet);
    // Children use the same `listedSets`, so the whole tree is checked against all filters.
    for (const Json& child : ElementsOf(object["children"])) CheckCues(job, file, child, listedSets);
}

}  // namespace

void CheckActs(PackJob& job) {
    // Stop if an earlier check has reported a problem, because the code below needs act sets that load.
    if (!job.problems.IsEmpty()) return;
    for (const PackedAsset* file : SettingsOfType(job, "ActSetData")) {
        const std::string name = Content::Load<ActSetData>(file->path)->Name;
        if (name.empty()) job.problems.Add(file->source, "an act set needs a Name");
        for (const Json& act : ElementsOf((*file->document)["fields"]["AllActData"])) CheckAct(job, *file, act, name);
    }
    std::set<std::string> listedSets;
    // Merges the names of all filters before they are used, because a timeline or cue may refer to
    // a set from any of them.
    for (const PackedAsset* file : SettingsOfType(job, "ActAssetFilter")) listedSets.merge(CheckFilter(job, *file));
    for (const PackedAsset* file : SettingsOfType(job, "SkillTimeline")) CheckTimeline(job, *file, listedSets);
    for (const char* kind : {".prefab", ".scene"}) {
        for (const PackedAsset* file : job.assets.OfKind(kind)) CheckCues(job, *file, *file->document, listedSets);
    }
}

}  // namespace Packer
