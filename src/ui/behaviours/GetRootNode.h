#pragma once

#include "engine/scene/SceneObject.h"

/// Leads from a part of a template to the object that the template names as its root.
class GetRootNode final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> GetRoot() const { return root; }

    Ref<SceneObject> root;
};
