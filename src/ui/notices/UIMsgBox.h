#pragma once

#include <any>
#include <optional>

#include "ui/panels/UIBase.h"

namespace UI {

/// The number of buttons. With `one_nc` and `two_nc` there is no close button, and the player must answer. `zero_nc`
/// has a close button, like `zero`.
enum class EMsgBoxType { zero = 0, one = 1, two = 2, zero_nc = 10, one_nc = 11, two_nc = 12 };

/// In a name with two colours, such as `GoldBlue`, the first colour is that of the first button. `Default` means `Blue`
/// for one button and `GoldBlue` for two.
enum class ButtonColorGroup {
    Red,
    Blue,
    Green,
    Golden,
    RedGreen,
    RedGold,
    RedBlue,
    GreenGold,
    GreenBlue,
    GoldBlue,
    Default,
};

struct MsgBoxBtnParam {
    std::string str;
    /// Called with `param` after the box is hidden, so this function can push another box.
    Callback<const std::any&> func = nullptr;
    std::any param = {};
};

struct UIMsgBoxInitData : UIData {
    EMsgBoxType Typ = EMsgBoxType::zero;
    ButtonColorGroup colorGroup = ButtonColorGroup::Default;
    std::string Title;
    std::string Content;
    /// If missing, the first button keeps its template's label and does nothing.
    std::optional<MsgBoxBtnParam> Btn1data;
    /// If missing, the second button keeps its template's label and does nothing.
    std::optional<MsgBoxBtnParam> Btn2data;
};

/// The general message box, with a title, a text and up to two buttons. A box without a close button ignores clicks
/// beside it, and is drawn above most other panels.
class UIMsgBox : public UIBase {
public:
    class BoxNetDisconnect;

    UIMsgBox() : UIBase(EPopPanelType::PopUp) {}

    /// Does nothing while the box is open or loading, because there is no queue.
    static void Push(EMsgBoxType typ, std::string title, std::string content,
                     std::optional<MsgBoxBtnParam> btn1data = {}, std::optional<MsgBoxBtnParam> btn2data = {},
                     ButtonColorGroup colorGroup = ButtonColorGroup::Default);
    /// Reports a lost connection. The button restarts the login and then calls `onClick`.
    static void PushNetDisconnectBox(Callback<> onClick = nullptr);

    ESortingOrder SortingOrder() const override { return ESortingOrder::CommonTopUi; }
    bool HidesOnMask() const override;

private:
    struct Choice {
        Ref<SceneObject> button;
        std::optional<MsgBoxBtnParam> data;
    };

    std::string assetPath() const override { return "Other/Ui_MessageBox"; }
    void OnLoad() override;
    void OnShown() override;

    void SetTitleAndContent(SceneObject& root, const UIMsgBoxInitData& data);
    void SetCloseButton(SceneObject& root, const UIMsgBoxInitData& data);
    void SetButtons(SceneObject& root, const UIMsgBoxInitData& data);
    void Offer(const Choice& choice, PointerHandler onClick);

    void OnClickBtn1(Ref<SceneObject>, const PointerEvent&) { Answer(first_.data); }
    void OnClickBtn2(Ref<SceneObject>, const PointerEvent&) { Answer(second_.data); }
    void OnClickClose(Ref<SceneObject>, const PointerEvent&) { CallHideFunc(); }
    void Answer(std::optional<MsgBoxBtnParam> answer);
    void CallHideFunc();
    void UnbindButtons();

    Choice first_;
    Choice second_;
    /// The text keys of the buttons in the template, by button name.
    std::map<std::string, std::string> templateLabels_;
};

/// The message box for a lost connection. This is a separate panel, so that it can open while another message box is
/// open.
class UIMsgBox::BoxNetDisconnect final : public UIMsgBox {
public:
    static constexpr char kName[] = "UIMsgBox.BoxNetDisconnect";

    ESortingOrder SortingOrder() const override { return ESortingOrder::MaxOrder; }
};

}  // namespace UI
