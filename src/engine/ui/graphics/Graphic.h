#pragma once

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/graphics/UiMesh.h"

/// The base class of everything that a canvas draws. If an object has several graphics, only the first enabled one is
/// drawn and can be hit by the pointer. The mesh is cached. After `MarkMeshDirty`, the mesh is rebuilt before the next
/// drawing. If a derived class overrides a callback of this class, such as `WhenEnabled`, it must also call the base
/// class's callback.
class Graphic : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// Rebuilds all dirty meshes, including those that become dirty during the call. The number of passes is limited.
    static void RebuildDirtyMeshes();
    /// Notifies the active graphics at and below `object` that their pixels per unit may have changed.
    static void NotifyCanvasScale(SceneObject& object);

    /// If false, the pointer does not hit this graphic.
    bool hitTarget = true;

    Color GetColor() const { return color_; }
    void SetColor(Color color);
    /// The colours of the mesh are multiplied by this colour. Use it for tints and fades: a change does not rebuild the
    /// mesh.
    Color DrawColor() const { return drawColor_; }
    void SetDrawColor(Color color);
    void SetDrawAlpha(float alpha) { SetDrawColor(drawColor_.WithAlpha(alpha)); }
    /// A culled graphic is neither drawn nor hit, but stays enabled.
    bool IsCulled() const { return culled_; }
    void SetCulled(bool culled);

    /// The material for drawing. Null means the default material.
    virtual Ref<Material> GetMaterial() { return material_; }
    const Ref<Material>& ExplicitMaterial() const { return material_; }
    void SetMaterial(Ref<Material> material);
    /// A second material, whose values replace the values of `GetMaterial` for this graphic only. This usually costs
    /// additional draw calls. The caller must destroy the second material.
    const Ref<Material>& Overrides() const { return overrides_; }
    void SetOverrides(Ref<Material> values);
    /// Null means white.
    virtual Ref<Texture> MainTexture() { return nullptr; }
    /// If true, a `Screen` canvas draws the graphic's origin at a whole screen pixel, which keeps small details sharp.
    virtual bool SnapsToPixels() const { return false; }
    /// The number of screen pixels per unit of a `Screen` canvas. 1 for a `World` canvas or without a canvas.
    float PixelsPerUnit();

    void MarkMeshDirty();
    /// Call this when `GetMaterial` or `MainTexture` returns another object.
    void MarkMaterialDirty();
    void MarkLayoutDirty();
    bool IsMeshDirty() const { return meshDirty_; }

    /// The mesh as it was last built, after all `MeshModifier`s.
    const UiMesh& Mesh() const { return mesh_; }
    bool IsMeshInvisible() const;

protected:
    /// Fills the empty `mesh`. By default, adds the rect in the graphic's colour.
    virtual void BuildMesh(UiMesh& mesh);
    /// Called before the mesh is built. If the result is false, the graphic has no mesh, and the next frame tries
    /// again.
    virtual bool IsReady() { return true; }
    /// Called when `PixelsPerUnit` may have changed.
    virtual void WhenCanvasScaled() {}

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenResized() override;
    void WhenParentChanged() override;

private:
    void Remesh();

    Color color_ = Color::White();
    Ref<Material> material_;

    Ref<Material> overrides_;
    Color drawColor_ = Color::White();
    bool culled_ = false;
    bool meshDirty_ = false;
    UiMesh mesh_;
};
