#pragma once

#include <memory>
#include <vector>

#include "act/models/ModelConfigInfo.h"
#include "base/OrderedMap.h"

namespace Qelt {

/// The content of a model file:
///
///     <model_config default="knight">
///       <model id="knight" name="Knight" display_model="…" mbs="1">
///         <hit_time atk_close="0.3"/> <scale battle_scale="1" intro_scale="1.4"/> <res low="…" high="…"/>
///         <action_sound> <attack sound_name="…"/> </action_sound> <atk_set remote_set="…" close_set="…"/>
///       </model>
///     </model_config>
///
/// A model needs its first three children; every attribute may be left out.
struct ModelTable {
    /// False where there was no document, or one that is no model file.
    bool wasRead = false;
    std::string defaultId;
    OrderedMap<std::string, std::shared_ptr<const ModelConfigInfo>> models;
    /// A line for each thing that was left out: a broken model, a later one with the same id, or the whole document.
    std::vector<std::string> problems;

    static ModelTable Parse(std::string_view document);
};

}  // namespace Qelt
