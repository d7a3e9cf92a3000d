#pragma once

#include "foundation/utilities/ObjectPool.h"
#include "ui/panels/UIBase.h"

namespace UI {

struct UIGetResourceInitData : UIData {
    Vector3 pot_World;
    float coin_Num = 0;
};

/// Shows the coins that the player wins in battle, as labels that rise and fade. When the panel loads, it shows the
/// first label, with the values from `InitData`. For each further label, call `UpdateData`.
class GetResources final : public UIBase {
public:
    GetResources() : UIBase(EPopPanelType::PopupNoMask) {}

    bool CoversScreen() const override { return false; }

    /// Shows a label that rises from a world position. Does nothing while the panel is loading.
    void UpdateData(Vector3 pos, float amount);

private:
    std::string assetPath() const override { return "GetResources/UIGetResources"; }
    void OnLoad() override;

    Ref<UiRect> TakeLabel();
    void Park(Ref<UiRect> label);

    /// The object that labels are copied from.
    Ref<SceneObject> model_;
    /// The parent of the labels.
    Ref<UiRect> space_;
    ObjectPool<Ref<UiRect>> parked_{30};
};

}  // namespace UI
