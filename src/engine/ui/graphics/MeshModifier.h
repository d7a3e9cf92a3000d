#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/graphics/UiMesh.h"

/// Changes the mesh of the graphic on its object whenever the mesh is built. Several modifiers are applied in component
/// order.
class MeshModifier : public UiComponent {
public:
    virtual void ModifyMesh(UiMesh& mesh) = 0;

protected:
    void MarkMeshDirty();

    void WhenEnabled() override { MarkMeshDirty(); }
    void WhenDisabled() override { MarkMeshDirty(); }
};
