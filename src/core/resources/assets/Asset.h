#pragma once

#include <string>
#include <vector>

#include "engine/object/ObjectType.h"

namespace AB {

/// One entry of the asset cache, and the handle of its load: a task can `co_await` it.
class Asset {
public:
    virtual ~Asset() = default;

    /// Loads minus releases.
    int references = 0;
    /// The key in the cache, in lower case.
    std::string assetPath;
    /// Empty when the bundle table did not know the path.
    std::string bundlePath;
    /// What the first load asked for; null for whatever the file's main object is.
    const ObjectType* assetType = nullptr;
    /// Empty until loaded, and for good when the load failed.
    Ref<Object> asset;
    /// Seconds left of each delayed release.
    std::vector<float> delayUnloadTime;

    virtual bool isDone() { return true; }
    virtual float progress() { return 1; }
    virtual void Initialize() {}
    bool IsDone() { return isDone(); }

    void Load() { ++references; }
    void Unload();
    void DelayUnload(float delay) { delayUnloadTime.push_back(delay); }
    /// Counts the delayed releases down by the last frame's time.
    void Update();
    void Dispose();

protected:
    virtual void OnDispose() {}
};

}  // namespace AB
