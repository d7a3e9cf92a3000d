#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Returns the component `Test`, which exists only once. The first call adds the component to the object that `create`
/// returns. After the component was destroyed with its scene, the next call adds a new one.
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
