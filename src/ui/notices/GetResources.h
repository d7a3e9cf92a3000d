#pragma once

#include "foundation/utilities/ObjectPool.h"
#include "ui/panels/UIBase.h"

namespace UI {

struct UIGetResourceInitData : UIData {
    Vector3 pot_World;
    float coin_Num = 0;
};

/// Shows the coins for defeated enemies as labels that rise and fade. When the panel is loaded, the first label appears
/// with the values from `InitData`. Call `UpdateData` for each further label.
class GetResources final : public UIBase {
public:
    GetResources() : UIBase(EPopPanelType::PopupNoMask) {}

    bool CoversScreen() const override { return false; }

    /// Shows a label that rises from a world position. Does nothing while the panel is loading.
    void UpdateData(Vector3 pos, float amount);

private:
    std::string assetPath() const override { return "GetResources/UIGetResources"; }
    void OnLoad() override;

    Ref<UiRect> ActivateLabel();
    void ReleaseLabel(Ref<UiRect> label);

    /// The template of the labels.
    Ref<SceneObject> model_;
    /// The parent of the labels.
    Ref<UiRect> space_;
    ObjectPool<Ref<UiRect>> idleLabels_{30};
};

}  // namespace UI
