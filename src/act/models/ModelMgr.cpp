/*
 * Keeps the parsed model table and answers queries by id. `Init` must run first: it loads the
 * table and then picks the default model from it. Names and templates fall back to that default,
 * while hit times, attack sets and sounds do not, so a query for an unknown id can give a name but
 * no sound.
 */
#include "act/models/ModelMgr.h"

#include "act/models/ModelTable.h"
#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"

namespace Qelt {
namespace {

constexpr char kModelFile[] = "Assets/Res/Combat/Data/model_config.xml";

struct KnownModels {
    ModelTable table;
    // Shares ownership of the record, so the default stays valid when a reload replaces the table.
    ModelMgr::Record defaultModel;
};
Immortal<KnownModels> gModels;

ModelMgr::Record RecordOrDefault(const std::string& id) {
    const ModelMgr::Record record = ModelMgr::GetMci(id);
    return record ? record : ModelMgr::DefaultMci();
}

}  // namespace

void ModelMgr::Init() {
    LoadAllModelConfig();
    KnownModels& known = *gModels;
    if (const Record record = GetMci(known.table.defaultId))
        known.defaultModel = record;
    else if (known.table.wasRead)
        D::Warning("{0}Default model config information not found.", PREWARNING);
}

void ModelMgr::LoadAllModelConfig() {
    const std::optional<std::string> document = ResourceMgr::LoadText(kModelFile);
    ModelTable& table = gModels->table;
    // Replaces the whole table, even after a failure: if the file cannot be loaded, no models are
    // known afterwards.
    table =
        document ? ModelTable::Parse(*document) : ModelTable{.problems = {"Failed to load model config information."}};
    for (const std::string& problem : table.problems) D::Error("{0}{1}", PREWARNING, problem);
}

ModelMgr::Record ModelMgr::GetMci(const std::string& id) {
    // The caller gets a share in the record, so a record obtained before a reload remains usable
    // but keeps its old values.
    const Record* record = gModels->table.models.Find(id);
    return record ? *record : nullptr;
}

ModelMgr::Record ModelMgr::DefaultMci() { return gModels->defaultModel; }

std::vector<std::string> ModelMgr::GetAllModelIDs() {
    std::vector<std::string> ids;
    for (const auto& [id, record] : gModels->table.models) ids.push_back(id);
    return ids;
}

std::string ModelMgr::GetModelName(const std::string& id) {
    const Record record = RecordOrDefault(id);
    return record ? record->Name : "";
}

std::string ModelMgr::GetModelResName(const std::string& id, ModelQuality quality) {
    const Record record = RecordOrDefault(id);
    return record ? record->GetModelResName(quality) : "";
}

float ModelMgr::GetHitTime(const std::string& id, const std::string& hitName) {
    const Record record = GetMci(id);
    if (record && record->HitTimes.contains(hitName)) return record->HitTimes.at(hitName);
    // Names the model if the id is known and only the hit name is missing. Otherwise, the id
    // itself is logged.
    D::Warning("{0}Failed to get '{1}' from model '{2}', 0.0f returned.", PREWARNING, hitName,
               record ? record->Name : id);
    return 0;
}

std::optional<std::string> ModelMgr::GetAttackSet(const std::string& id, const std::string& attName) {
    const Record record = GetMci(id);
    // An empty result covers both an unknown id and a model without this set.
    return record && record->AtkSet.contains(attName) ? std::optional(record->AtkSet.at(attName)) : std::nullopt;
}

std::string ModelMgr::GetActionSoundName(const std::string& id, const std::string& actionName) {
    const Record record = GetMci(id);
    return record && record->ActionSounds.contains(actionName) ? record->ActionSounds.at(actionName).SoundName : "";
}

}  // namespace Qelt
