#pragma once

#include "ui/panels/UIBase.h"

class Selectable;
class Toggle;

namespace UI {

struct UILoginProtocolData : UIData {
    /// Called with true when the player accepts.
    Callback<bool> callback;
};

/// The user agreement. The player accepts it with a tick box and a button. In view mode there is only the button, which
/// closes the panel.
class UILoginProtocol final : public UIBase {
public:
    /// Opens the panel, in view mode if `isView` is true. `WndMgr::Show` uses the mode of the last `ShowMenu`.
    static void ShowMenu(bool isView);

    UILoginProtocol() : UIBase(EPopPanelType::PopupNoMask) {}

private:
    std::string assetPath() const override { return "Login/UILoginProtocol"; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override { InitData = nullptr; }

    void ShowAgreed(bool agreed);
    void OnClickConfirm();

    static inline bool m_IsView = false;

    std::shared_ptr<UILoginProtocolData> data_;
    Ref<Toggle> agree_;
    Ref<Selectable> confirm_;
};

}  // namespace UI
