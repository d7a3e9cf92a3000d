#pragma once

#include <algorithm>
#include <span>
#include <vector>

namespace Qelt::Map {

class ComplexGridModelData;

/// The decorations in one cell, by LOD. The layer's `ObjectTable` owns them.
class ComplexGrid {
public:
    /// `lod` must not be negative.
    void AddObject(ComplexGridModelData& decoration, int lod) {
        if (!HasList(lod)) SetLODCount(lod + 1);
        objectsOfEachLOD_.at(lod).push_back(&decoration);
    }

    void RemoveObject(const ComplexGridModelData& decoration, int lod) {
        if (HasList(lod)) std::erase(objectsOfEachLOD_[lod], &decoration);
    }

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
