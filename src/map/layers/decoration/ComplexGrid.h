#pragma once

#include <algorithm>
#include <span>
#include <vector>

namespace Qelt::Map {

class ComplexGridModelData;

/// The decorations that lie in one cell, by LOD, which is never negative. The layer's table of objects owns them.
class ComplexGrid {
public:
    /// Makes the list of that LOD if it is missing.
    void AddObject(ComplexGridModelData& decoration, int lod) {
        if (!HasList(lod)) SetLODCount(lod + 1);
        objectsOfEachLOD_.at(lod).push_back(&decoration);
    }

    void RemoveObject(const ComplexGridModelData& decoration, int lod) {
        if (HasList(lod)) std::erase(objectsOfEachLOD_[lod], &decoration);
    }

    /// Empty for a LOD without a list.
    std::span<ComplexGridModelData* const> GetLODObjects(int lod) const {
        if (!HasList(lod)) return {};
        return objectsOfEachLOD_[lod];
    }

    void SetLODCount(int count) { objectsOfEachLOD_.resize(std::max(count, 0)); }

private:
    bool HasList(int lod) const { return lod >= 0 && lod < std::ssize(objectsOfEachLOD_); }

    std::vector<std::vector<ComplexGridModelData*>> objectsOfEachLOD_;
};

}  // namespace Qelt::Map
