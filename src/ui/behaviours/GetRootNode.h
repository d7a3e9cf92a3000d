#pragma once

#include "engine/scene/SceneObject.h"

/// Stores the root object of a template, for code that has only a part of the template.
class GetRootNode final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> GetRoot() const { return root; }

    Ref<SceneObject> root;
};
