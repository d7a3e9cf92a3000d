#pragma once

#include "game/developer/GMGameData.h"
#include "ui/panels/UIBase.h"

namespace UI {

/// The developers' commands, as they were at its first opening. A tap on one runs it; one beside the window closes it.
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
    /// In the order of the titles.
    std::vector<std::vector<Game::Data::GMGameData::GMItem>> gmDetailList;
};

}  // namespace UI
