// Reads the bytes as the settings of the map camera, and calls the functions used for zooming.

#include <cmath>
#include <cstdlib>

#include "map/camera/MapCameraSetting.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Qelt::Map::MapCameraSetting setting;
    setting.Read({reinterpret_cast<const char*>(data), size}, /*pitch=*/45);
    for (const float value : {0.f, 15.f, 700.f, 1e5f, 1e30f}) {
        const auto lens = setting.GetDistFovByDxf(value);
        if (!std::isfinite(setting.GetFOVAtHeight(value)) || (lens && !std::isfinite(lens->dist + lens->fov)))
            std::abort();
    }
    return 0;
}
