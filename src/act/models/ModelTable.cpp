/*
 * Turns the text of a model file into a `ModelTable`. `Parse` checks the root and passes each
 * <model> to `AddModel`, which builds a complete record before adding it. The reading functions
 * report an error by throwing `BrokenModel`, and `AddModel` turns it into an entry in `problems`,
 * so one faulty model does not stop the others.
 */
#include "act/models/ModelTable.h"

#include <cmath>

#include "base/Format.h"
#include "base/Strings.h"
#include "base/Xml.h"

namespace Qelt {
namespace {

constexpr const char* kHitNames[] = {"atk_remote",        "atk_close",        "cast_ready",    "cast_hit",
                                     "cast_recover",      "camera_delay",     "cast_hit_back", "cast_hit_after",
                                     "cast_hit_s1_after", "cast_hit_s2_after"};
constexpr const char* kAttackSetNames[] = {"remote_set", "close_set"};

// Its text completes the sentence "Model '…' was ignored: …", so it starts in lower case and has
// no full stop.
struct BrokenModel : std::runtime_error {
    using std::runtime_error::runtime_error;
};

const XmlElement& RequiredChild(const XmlElement& model, std::string_view name) {
    const XmlElement* child = model.Child(name);
    return child ? *child : throw BrokenModel(Format("it has no <{0}>", name));
}

float NumberAttribute(const XmlElement& element, std::string_view name, float absent) {
    const std::optional<std::string> text = element.Attribute(name);
    // `absent` stands in for a missing attribute only. Text that is present but cannot be parsed
    // gives no number and makes the model invalid.
    const std::optional<float> number = text ? Strings::ParseNumber<float>(*text) : absent;
    // Infinity and NaN are rejected too, so they cannot reach the scales or hit times.
    return number && std::isfinite(*number) ? *number : throw BrokenModel(Format("its {0} is not a number", name));
}

void ReadActionSounds(const XmlElement& sounds, ModelConfigInfo& info) {
    // White space between the elements is allowed.
    if (!Strings::Trim(sounds.text).empty()) throw BrokenModel("there is text among its sounds");
    for (const XmlElement& action : sounds.children) {
        const ModelSoundEffectInfo sound{action.name, action.Attribute("sound_name").value_or("")};
        // `emplace` does not overwrite an existing entry, so its result reveals a repeated action.
        // This rejects the whole model, not just the second sound.
        if (!info.ActionSounds.emplace(action.name, sound).second)
            throw BrokenModel(Format("it has two sounds for <{0}>", action.name));
    }
}

void ReadAttackSets(const XmlElement& sets, ModelConfigInfo& info) {
    for (const char* name : kAttackSetNames) {
        // An empty attribute counts as missing, so `ModelMgr::GetAttackSet` returns no value for
        // it instead of an empty name.
        if (const std::string set = sets.Attribute(name).value_or(""); !set.empty()) info.AtkSet[name] = set;
    }
}

ModelConfigInfo ParseSingleModelNode(const XmlElement& model) {
    ModelConfigInfo info;
    info.ID = model.Attribute("id").value_or("");
    // Must be read before the template paths, which use the name as their fallback.
    info.Name = model.Attribute("name").value_or("");
    info.DisplayModel = model.Attribute("display_model").value_or(info.Name);
    info.InverseMBS = NumberAttribute(model, "mbs", 1);

    const XmlElement& hitTimes = RequiredChild(model, "hit_time");
    // Stores an entry for each known name, even without an attribute, so a lookup fails only for
    // names outside `kHitNames`.
    for (const char* name : kHitNames) info.HitTimes[name] = NumberAttribute(hitTimes, name, 0);

    const XmlElement& scale = RequiredChild(model, "scale");
    info.BattleScale = NumberAttribute(scale, "battle_scale", 1);
    info.IntroScale = NumberAttribute(scale, "intro_scale", 1);

    const XmlElement& templates = RequiredChild(model, "res");
    info.ResLow = templates.Attribute("low").value_or(info.Name);
    info.ResHigh = templates.Attribute("high").value_or(info.Name);

    if (const XmlElement* sounds = model.Child("action_sound")) ReadActionSounds(*sounds, info);
    if (const XmlElement* sets = model.Child("atk_set")) ReadAttackSets(*sets, info);
    return info;
}

void AddModel(const XmlElement& model, ModelTable& table) {
    // Read outside the `try` block because the message in the handler needs it.
    const std::string id = model.Attribute("id").value_or("");
    try {
        // Parsing comes first, so a broken model never enters the table or occupies an id. If two
        // valid models share an id, the first is kept and the second is reported.
        if (!table.models.Add(id, std::make_shared<const ModelConfigInfo>(ParseSingleModelNode(model))))
            throw BrokenModel("its id is taken");
    } catch (const BrokenModel& broken) {
        table.problems.push_back(Format("Model '{0}' was ignored: {1}.", id, broken.what()));
    }
}

}  // namespace

ModelTable ModelTable::Parse(std::string_view document) {
    ModelTable table;
    const Result<XmlElement> root = XmlElement::Parse(document);
    if (!root || root->name != "model_config") {
        const std::string why = root ? "the root is not <model_config>" : root.Error();
        table.problems.push_back(Format("Failed to read model config information: {0}.", why));
        return table;
    }
    // Set before the models are read, so it stays true even if each of them is ignored.
    // `ModelMgr::Init` relies on this to warn about a missing default model.
    table.wasRead = true;
    table.defaultId = root->Attribute("default").value_or("");
    for (const XmlElement& child : root->children) {
        // Elements with other names are skipped without a message.
        if (child.name == "model") AddModel(child, table);
    }
    return table;
}

}  // namespace Qelt
