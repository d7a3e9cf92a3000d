/*
 * Loads the act sets that a filter lists and turns the raw acts of each set into a schedule that
 * `ActSet` can run. A reload fills the map of sets by name and then parses each set: an enabled
 * act of a known kind gets its properties sorted by their source, and then a place in the list for
 * its time, point or event. The filter, the sets and the sound callback live in one global record.
 * Clearing it keeps the filter, so the sets can be loaded again.
 */
#include <algorithm>
#include <cmath>

#include "act/data/LoadIfShipped.h"
#include "act/kinds/ActKind.h"
#include "act/running/ActMgr.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/log/D.h"

namespace Qelt::Act {
namespace {

struct LoadedSets {
    Ref<ActAssetFilter> filter;
    ActMgr::SetsByName byName;
    // Tells sets that `Clear` removed from a load that found none. Only the first case makes
    // `GetAllActSetDataName` load again.
    bool wasCleared = false;
    ActMgr::SoundPlay soundPlay;
};

Immortal<LoadedSets> gLoadedSets;

std::optional<float> ParseSeconds(std::string_view text) {
    const std::optional<float> number = Strings::ParseNumber<float>(text);
    // An infinite value or NaN counts as no number. As a start, such text is therefore the name of
    // an event, not a time.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

void LogDuplicateProperty(const ActData& act, const std::string& setName, std::string_view property) {
    D::Error("Duplication act property, ActSet = {0}, ActData = {1}, Property = {2}", setName, act.type, property);
}

void ScheduleByPoint(const std::shared_ptr<ActData>& act, const std::string& setName, ActSchedule& schedule) {
    // "#hit,0.5" gives the point "hit" and the offset 0.5, and "#hit" gives the offset 0. With
    // "#hit,x" the act is logged and not scheduled. Parts after a second comma are ignored.
    const std::vector<std::string_view> parts = Strings::Split(std::string_view(act->RawStartTime).substr(1), ',');
    const std::optional<float> offset = parts.size() > 1 ? ParseSeconds(parts[1]) : 0;
    if (!offset) return D::Error("Invalid act in '{0}', illegal act trigger time", setName);

    act->StartPoint = parts.front();
    act->StartPointOffset = *offset;
    if (act->ContainsProperty(ActMgr::kPointTimeProperty))
        LogDuplicateProperty(*act, setName, ActMgr::kPointTimeProperty);
    // Makes the act read its point time from the external parameter that is named after the point.
    // This replaces an external property of the same name from the raw properties.
    act->ExternalProperties[ActMgr::kPointTimeProperty] = {act->StartPoint, "float"};
    schedule.ActDataListPoint[act->StartPoint].push_back(act);
}

void ScheduleByTrigger(const std::shared_ptr<ActData>& act, const std::string& setName, ActSchedule& schedule) {
    if (act->RawStartTime.empty()) return D::Error("Invalid act in '{0}', empty start time.", setName);
    // The act may still have the start point of an earlier parse. Clear this point, so that `ActData::Compare` does not
    // use its offset.
    act->StartPoint.clear();
    switch (ActMgr::CheckActTriggerType(act->RawStartTime)) {
        case ActMgr::ActTriggerType::Time:
            // Has a value here, because `CheckActTriggerType` returns `Time` only if
            // `ParseSeconds` succeeds.
            act->StartTime = *ParseSeconds(act->RawStartTime);
            return schedule.ActDataListTime.push_back(act);
        case ActMgr::ActTriggerType::Event:
            act->StartEvent = act->RawStartTime;
            return schedule.ActDataListEvent[act->StartEvent].push_back(act);
        case ActMgr::ActTriggerType::Point: return ScheduleByPoint(act, setName, schedule);
    }
}

void SortByStart(ActDataList& acts) {
    // `ActSet` walks through each sorted list from the front, so an act that is not due yet holds
    // back the acts behind it. Acts that compare equal keep their order in `AllActData`, because
    // the sort is stable.
    std::ranges::stable_sort(acts,
                             [](const auto& left, const auto& right) { return ActData::Compare(*left, *right) < 0; });
}

}  // namespace

void ActMgr::Init(const std::string& actFilterPath, SoundPlay soundPlay) {
    gLoadedSets->soundPlay = std::move(soundPlay);
    gLoadedSets->filter = LoadIfShipped<ActAssetFilter>(actFilterPath);
    if (!gLoadedSets->filter)
        D::Error("[ActMgr] Failed to load the filter '{0}': there are no act sets.", actFilterPath);
    ReloadSkillActionData();
}

void ActMgr::DeInit() {
    // Comes before `Clear`, so that acts can still use the loaded sets and the sound callback when
    // they end.
    DestroyAllActSet();
    Clear();
    gLoadedSets->filter = nullptr;
}

// Members that are not named here get their default values, which drops the sets and the sound
// callback.
void ActMgr::Clear() { *gLoadedSets = {.filter = gLoadedSets->filter, .wasCleared = true}; }

ActMgr::SoundPlay& ActMgr::ActSoundPlay() { return gLoadedSets->soundPlay; }

void ActMgr::ReloadSkillActionData() {
    gLoadedSets->byName = gLoadedSets->filter ? LoadActAssets(*gLoadedSets->filter) : SetsByName();
    gLoadedSets->wasCleared = false;
    ParseActSetData();
}

ActMgr::SetsByName ActMgr::LoadActAssets(const ActAssetFilter& filter) {
    SetsByName sets;
    for (const ActAsset& asset : filter.assets) {
        const auto set = LoadIfShipped<ActSetData>(asset.path);
        if (!set)
            D::Error("[ActMgr] Failed to load '{0}', it was ignored.", asset.path);
        else if (!sets.Add(set->Name, set))
            D::Error("[ActMgr] '{0}' repeats the name '{1}', it was ignored.", asset.path, set->Name);
    }
    return sets;
}

void ActMgr::ParseActSetData() {
    for (const auto& [name, set] : gLoadedSets->byName) {
        if (set) Refresh(*set);
    }
}

void ActMgr::Refresh(ActSetData& actSetData) {
    actSetData.Clear();
    ParseActSetDataProperties(actSetData);
}

void ActMgr::ParseActSetDataProperties(ActSetData& actSetData) {
    // Each parse builds a new schedule and stores it at the end. The lists of the previous
    // schedule stay unchanged for sets that still run with it.
    const auto schedule = std::make_shared<ActSchedule>();
    for (const std::shared_ptr<ActData>& act : actSetData.AllActData) {
        if (!act->Enable) continue;
        act->NodeType = ActKind::Find("Qelt.Act." + act->type);
        if (!act->NodeType) {
            D::Error("Invalid act in '{0}', unkown act type: {1}.", actSetData.Name, act->type);
            continue;
        }
        // Must come before `ScheduleByTrigger`, which checks whether the act already has a
        // property with the name of the point time.
        ParseActDataProperties(*act, actSetData.Name);
        ScheduleByTrigger(act, actSetData.Name, *schedule);
    }
    SortByStart(schedule->ActDataListTime);
    for (auto& [point, acts] : schedule->ActDataListPoint) SortByStart(acts);
    actSetData.Schedule = schedule;
}

void ActMgr::ParseActDataProperties(ActData& actData, const std::string& actSetName) {
    for (const auto& [name, value, type] : actData.RawProperties) {
        bool isNew = true;
        // A lone sign names no source, so it is rejected before the next branch would cut it down
        // to an empty name.
        if (value == "#" || value == "@") {
            D::Error("Invalid external property in '{0}', name = {1}, value = {2}", actSetName, name, value);
        } else if (value.starts_with('#') || value.starts_with('@')) {
            // "#Target" makes the property read the external parameter "Target", and "@" marks a
            // dynamic property in the same way. Any other value is converted to a literal of the
            // given type. If a name repeats within one map, the first entry stays.
            PropertySourceMap& sources = value.front() == '#' ? actData.ExternalProperties : actData.DynamicProperties;
            isNew = sources.insert({name, {value.substr(1), type}}).second;
        } else if (const std::optional<MixedValue> literal = MixedValue::FromString(value, type)) {
            isNew = actData.StaticProperties.emplace(name, *literal).second;
        }
        if (!isNew) LogDuplicateProperty(actData, actSetName, name);
    }
}

ActMgr::ActTriggerType ActMgr::CheckActTriggerType(std::string_view value) {
    // Numbers are tried first. Any text that is neither a number nor starts with "#" is the name
    // of an event.
    if (ParseSeconds(value)) return ActTriggerType::Time;
    return value.starts_with('#') ? ActTriggerType::Point : ActTriggerType::Event;
}

const ActMgr::SetsByName& ActMgr::ActSetDataMap() { return gLoadedSets->byName; }

Ref<ActSetData> ActMgr::GetActSetData(const std::string& name) {
    const Ref<ActSetData>* set = gLoadedSets->byName.Find(name);
    return set ? *set : nullptr;
}

std::vector<std::string> ActMgr::GetAllActSetDataName() {
    if (gLoadedSets->wasCleared) ReloadSkillActionData();
    std::vector<std::string> names;
    for (const auto& [name, set] : gLoadedSets->byName) names.push_back(name);
    return names;
}

std::string ActMgr::GetAllPrefabs(const std::string& name) {
    const Ref<ActSetData> set = GetActSetData(name);
    if (!set) return {};
    std::string prefabs;
    for (const auto& act : set->AllActData) {
        for (const auto& [property, value, type] : act->RawProperties) {
            // Reads the raw properties, so disabled acts are included and a value such as
            // "#Target" is returned as written.
            if (property == "prefab" || property == "main_prefab" || property == "sub_prefab") prefabs += value + "#";
        }
    }
    return prefabs;
}

}  // namespace Qelt::Act
