#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/graphics/UiMesh.h"

/// Changes the mesh of the graphic on its object each time that is built. Several work in their order on the object.
class MeshModifier : public UiComponent {
public:
    virtual void ModifyMesh(UiMesh& mesh) = 0;

protected:
    /// For setters: the modifier would now give another result.
    void MarkMeshDirty();

    void WhenEnabled() override { MarkMeshDirty(); }
    void WhenDisabled() override { MarkMeshDirty(); }
};
