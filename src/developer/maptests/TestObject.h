#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Returns the only component of a map test. If there is none, or it was destroyed with its scene, adds it to the
/// object that `create` returns.
template <class Test>
Test& GetTestOn(auto create) {
    static constinit Ref<Test> test;
    if (!test) test = create()->template AddComponent<Test>();
    return *test;
}

template <class Test>
Test& GetTestNamed(const char* name) {
    return GetTestOn<Test>([name] { return SceneObject::Create(name); });
}

}  // namespace Qelt::Map
