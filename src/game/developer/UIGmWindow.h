#pragma once

#include "game/developer/GMGameData.h"
#include "ui/panels/UIBase.h"

namespace UI {

/// Lists the developers' commands, which are read when the window is first opened. A tap on a command runs it; a tap
/// beside the window closes the window.
class UIGmWindow final : public UIBase {
public:
    UIGmWindow() : UIBase(EPopPanelType::PopUp) {}

private:
    std::string assetPath() const override { return "GM/UIGmWindow"; }
    void OnLoad() override;
    void OnMaskTouched() override { Hide(); }

    void FillGroup(Ref<SceneObject> groupCell, int groupIndex);
    void OnInitializeItem(Ref<SceneObject> childCell, int groupIndex, int childIndex);
    void OnClickCell(Ref<SceneObject> childCell, int groupIndex, int childIndex);

    std::vector<std::string> gmTitleList;
    /// The commands of each group in `gmTitleList`.
    std::vector<std::vector<Game::Data::GMGameData::GMItem>> gmDetailList;
};

}  // namespace UI
