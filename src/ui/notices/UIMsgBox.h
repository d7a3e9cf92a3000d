#pragma once

#include <any>
#include <optional>

#include "ui/panels/UIBase.h"

namespace UI {

/// How many buttons a box has. `one_nc` and `two_nc` have no close button and must be answered.
enum class EMsgBoxType { zero = 0, one = 1, two = 2, zero_nc = 10, one_nc = 11, two_nc = 12 };

/// A pair names the first button, then the second. `Default` is `Blue` for one button and `GoldBlue` for two.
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
    /// Called with `param` once the box is hidden, so it may push the next one.
    Callback<const std::any&> func = nullptr;
    std::any param = {};
};

struct UIMsgBoxInitData : UIData {
    EMsgBoxType Typ = EMsgBoxType::zero;
    ButtonColorGroup colorGroup = ButtonColorGroup::Default;
    std::string Title;
    std::string Content;
    /// Without it, the first button keeps the label of its template and does nothing.
    std::optional<MsgBoxBtnParam> Btn1data;
    /// Without it, the second button keeps the label of its template and does nothing.
    std::optional<MsgBoxBtnParam> Btn2data;
};

/// The general message box: a title, a text and up to two buttons. One that must be answered ignores taps beside it and
/// lies above the loading screen.
class UIMsgBox : public UIBase {
public:
    class BoxNetDisconnect;

    UIMsgBox() : UIBase(EPopPanelType::PopUp) {}

    /// There is no queue: while the box is open or loading, this is dropped.
    static void Push(EMsgBoxType typ, std::string title, std::string content,
                     std::optional<MsgBoxBtnParam> btn1data = {}, std::optional<MsgBoxBtnParam> btn2data = {},
                     ButtonColorGroup colorGroup = ButtonColorGroup::Default);
    /// Tells of the lost link. Its button begins the login anew and then calls `onClick`.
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
    /// The text keys that the buttons have in the template, by their names.
    std::map<std::string, std::string> templateLabels_;
};

/// A box of its own, so that it is seen whatever else is open.
class UIMsgBox::BoxNetDisconnect final : public UIMsgBox {
public:
    static constexpr char kName[] = "UIMsgBox.BoxNetDisconnect";

    ESortingOrder SortingOrder() const override { return ESortingOrder::MaxOrder; }
};

}  // namespace UI
