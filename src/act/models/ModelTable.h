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
/// The elements <hit_time>, <scale> and <res> are required. All attributes are optional.
struct ModelTable {
    /// False if there is no document or it is not a model file.
    bool wasRead = false;
    std::string defaultId;
    OrderedMap<std::string, std::shared_ptr<const ModelConfigInfo>> models;
    /// One message for each model that was ignored, or a single message if the whole document was ignored.
    std::vector<std::string> problems;

    static ModelTable Parse(std::string_view document);
};

}  // namespace Qelt
