#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The one component of a map test. It is put on the object that `create` makes at the first use, and again once its
/// scene has ended.
template <class Test>
Test& TheTestOn(auto create) {
    static constinit Ref<Test> test;
    if (!test) test = create()->template AddComponent<Test>();
    return *test;
}

template <class Test>
Test& TheTestNamed(const char* name) {
    return TheTestOn<Test>([name] { return SceneObject::Create(name); });
}

}  // namespace Qelt::Map
