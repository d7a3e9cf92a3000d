#pragma once

#include <string>
#include <vector>

#include "engine/object/ObjectType.h"

namespace AB {

/// An entry of the asset cache and the handle of its load, which a task can `co_await`.
class Asset {
public:
    virtual ~Asset() = default;

    /// The number of loads minus the number of releases.
    int references = 0;
    /// The key of the entry, in lower case.
    std::string assetPath;
    /// The name of the bundle that contains the asset; empty if the bundle table does not contain `assetPath`.
    std::string bundlePath;
    /// The object type that the first load requested; null if the load accepted any type.
    const ObjectType* assetType = nullptr;
    /// Empty while the asset is loading, and after a failed load.
    Ref<Object> asset;
    /// The remaining seconds of each delayed release.
    std::vector<float> delayUnloadTime;

    virtual bool isDone() { return true; }
    virtual float progress() { return 1; }
    virtual void Initialize() {}
    bool IsDone() { return isDone(); }

    virtual void Load() { ++references; }
    void Unload();
    void DelayUnload(float delay) { delayUnloadTime.push_back(delay); }
    /// Subtracts the last frame's time from the delayed releases, and performs those that are due.
    void Update();
    void Dispose();

protected:
    virtual void OnDispose() {}
};

}  // namespace AB
