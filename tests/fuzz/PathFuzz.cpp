// Reads the bytes as a nav mesh and as points, and searches paths between the points.

#include <cstring>

#include "map/navigation/PathMgr.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    constexpr size_t kPoints = 12;
    Vector3 points[kPoints];
    if (size < sizeof points) return 0;
    std::memcpy(static_cast<void*>(points), data, sizeof points);
    // Random bits are rarely numbers close to each other, so most inputs are read as coordinates in a small grid.
    if (data[0] % 4 != 0) {
        for (size_t point = 0; point < kPoints; ++point)
            points[point] = {data[point * 2] / 16.f, 0, data[point * 2 + 1] / 16.f};
    }
    std::vector<int> indices;
    for (size_t place = sizeof points; place < size; ++place) indices.push_back(data[place] % kPoints);

    auto mesh = Qelt::Navigation::NavMesh::Create({points, points + kPoints}, indices);
    if (!mesh) return 0;
    Qelt::Navigation::PathMgr paths(std::move(*mesh));
    for (const Vector3 start : points) {
        for (const Vector3 end : points) paths.FindPath(start, (start + end * 3) / 4);
    }
    return 0;
}
