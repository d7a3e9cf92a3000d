#pragma once

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/graphics/UiMesh.h"

/// Something that a canvas draws and the pointer can hit; one to an object. Its mesh is kept and built again, once
/// before the next drawing, only after it was marked dirty. A derived class that overrides a callback calls this one's.
class Graphic : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// Builds all dirty meshes, also those that become dirty meanwhile.
    static void RebuildDirtyMeshes();
    /// Tells the graphics at and below `object` that their pixels per unit may have changed.
    static void NoticeCanvasScale(SceneObject& object);

    /// When false the pointer passes through.
    bool hitTarget = true;

    Color GetColor() const { return color_; }
    void SetColor(Color color);
    /// Multiplies the finished mesh, which therefore need not be built again: for tints and fades.
    Color DrawColor() const { return drawColor_; }
    void SetDrawColor(Color color);
    void SetDrawAlpha(float alpha) { SetDrawColor(drawColor_.WithAlpha(alpha)); }
    /// A culled graphic is neither drawn nor hit, but stays enabled.
    bool IsCulled() const { return culled_; }
    void SetCulled(bool culled);

    /// What it is drawn with; empty stands for the default material.
    virtual Ref<Material> GetMaterial() { return material_; }
    const Ref<Material>& ExplicitMaterial() const { return material_; }
    void SetMaterial(Ref<Material> material);
    /// Values for this graphic alone, which win over its material's. They cost a draw call, and stay the caller's.
    const Ref<Material>& Overrides() const { return overrides_; }
    void SetOverrides(Ref<Material> values);
    /// Empty stands for white.
    virtual Ref<Texture> MainTexture() { return nullptr; }
    /// Whether the canvas moves the graphic's origin to a whole screen pixel, which keeps small detail sharp.
    virtual bool SnapsToPixels() const { return false; }
    /// Screen pixels to one unit of the canvas around it; 1 without a canvas.
    float PixelsPerUnit();

    void MarkMeshDirty();
    /// The material or the texture is another one.
    void MarkMaterialDirty();
    void MarkLayoutDirty();
    bool IsMeshDirty() const { return meshDirty_; }

    /// As it was last built, modifiers included.
    const UiMesh& Mesh() const { return mesh_; }
    bool IsMeshInvisible() const;

protected:
    /// Fills the empty `mesh`. The default is the rect in the graphic's colour.
    virtual void BuildMesh(UiMesh& mesh);
    /// While false, the graphic has no mesh and is asked again in every frame.
    virtual bool IsReady() { return true; }
    /// PixelsPerUnit may be another.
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
