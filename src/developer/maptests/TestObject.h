#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Returns a component `Test` that all calls share. The first call adds the component to the object that `create`
/// returns. If the component was destroyed, the next call adds a new one.
template <class Test>
Test& GetTestOn(const std::function<Ref<SceneObject>()>& create) {
    static constinit Ref<Test> test;
    if (!test) test = create()->template AddComponent<Test>();
    return *test;
}

template <class Test>
Test& GetTestNamed(const char* name) {
    return GetTestOn<Test>([name] { return SceneObject::Create(name); });
}

}  // namespace Qelt::Map
