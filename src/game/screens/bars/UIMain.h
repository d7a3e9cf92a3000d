#pragma once

#include <vector>

#include "ui/panels/UIBase.h"

namespace UI {

/// The controls of the main city. This game has no main city, so nothing opens this panel.
class UIMain final : public UIBase {
public:
    /// Null unless the panel was added to `WndMgr` as a proxy.
    static Ref<UIMain> I();

    /// Finds the nine groups of controls.
    void OnLoadGridView();
    /// Shows or hides the groups whose bits are set in `groupMask`.
    void SetGVActivity(uint32_t groupMask, bool active);

private:
    std::string assetPath() const override { return "MainCity/UiMain"; }

    std::vector<Ref<SceneObject>> m_GVObject;
};

}  // namespace UI
