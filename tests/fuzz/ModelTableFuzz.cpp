// Reads a text as the model file. Each accepted model must be complete.

#include <cmath>
#include <cstdlib>

#include "act/models/ModelTable.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const auto table = Qelt::ModelTable::Parse({reinterpret_cast<const char*>(data), size});
    for (const auto& [id, model] : table.models) {
        if (model->ID != id || model->HitTimes.size() != 10) std::abort();
        if (!std::isfinite(model->BattleScale) || !std::isfinite(model->IntroScale)) std::abort();
        for (const auto& [name, seconds] : model->HitTimes) {
            if (!std::isfinite(seconds)) std::abort();
        }
    }
    return 0;
}
