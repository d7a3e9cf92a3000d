#pragma once

#include <vector>

#include "ui/panels/UIBase.h"

namespace UI {

/// The controls around the main city, which this game does not have: nothing opens it.
class UIMain final : public UIBase {
public:
    /// Empty unless it was added as a proxy.
    static Ref<UIMain> I();

    /// Finds the nine groups of controls.
    void OnLoadGridView();
    /// Switches the groups whose bits are set.
    void SetGVActivity(uint32_t groupMask, bool active);

private:
    std::string assetPath() const override { return "MainCity/UiMain"; }

    std::vector<Ref<SceneObject>> m_GVObject;
};

}  // namespace UI
