/*
 * Builds a message box from a type, texts, a colour group and up to two answers. `Push` packs
 * these into the panel's data, and `OnShown` applies them afresh each time: it sets the drawing
 * order, the texts, the close button and then the answer buttons. The template has one button per
 * colour, so the colour group decides which objects become `first_` and `second_`. A click goes
 * through `Answer`, which hides the box and then calls the answer's function.
 */
#include "ui/notices/UIMsgBox.h"

#include "core/localization/LocalizationMgr.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"
#include "ui/widgets/text/QeltText.h"
#include "ui/widgets/text/UniformText.h"

namespace UI {
namespace {

using Qelt::EventTriggerType;

constexpr char kCentre[] = "CentreOther";
constexpr char kButtonGroup[] = "Board/Content/ButtonGroup";
constexpr char kRed[] = "BtnRedM1";
constexpr char kBlue[] = "BtnBlueM1";
constexpr char kGreen[] = "BtnGreenM1";
constexpr char kGold[] = "BtnGoldM1";

// Depends on the numeric order: `zero_nc` (10) lies below `one_nc` (11), so it counts as having a
// close button.
bool HasCloseButton(EMsgBoxType type) { return type < EMsgBoxType::one_nc; }

// `two` gives 2, and `two_nc` gives 12 - 10 = 2. `zero_nc` gives 10, which `SetButtons` treats
// like 0, because it only looks for 1 and 2.
int ButtonCount(EMsgBoxType type) {
    return static_cast<int>(type) - (HasCloseButton(type) ? 0 : static_cast<int>(EMsgBoxType::zero_nc));
}

// Falls back to blue for `Default` and for groups with two colours.
const char* SingleButton(ButtonColorGroup colors) {
    if (colors == ButtonColorGroup::Red) return kRed;
    if (colors == ButtonColorGroup::Green) return kGreen;
    return colors == ButtonColorGroup::Golden ? kGold : kBlue;
}

std::pair<const char*, const char*> ButtonPair(ButtonColorGroup colors) {
    switch (colors) {
        case ButtonColorGroup::RedGreen: return {kRed, kGreen};
        case ButtonColorGroup::RedGold: return {kRed, kGold};
        case ButtonColorGroup::RedBlue: return {kRed, kBlue};
        case ButtonColorGroup::GreenGold: return {kGreen, kGold};
        case ButtonColorGroup::GreenBlue: return {kGreen, kBlue};
        case ButtonColorGroup::GoldBlue:
        case ButtonColorGroup::Default: return {kGold, kBlue};
        // Reached when a group with a single colour is used for two buttons.
        default: return {kBlue, kRed};
    }
}

Ref<UniformText> LabelOf(const SceneObject& button) {
    const Ref<SceneObject> label = button.Find("UniformText");
    return label ? label->GetComponent<UniformText>() : nullptr;
}

/// Hides the label if the text is empty, so that the layout closes the gap.
void SetTextAt(const SceneObject& root, std::string_view path, const std::string& text) {
    const Ref<SceneObject> child = root.Find(path);
    if (!child) return;
    child->SetActive(!text.empty());
    if (const auto label = child->GetComponent<Qelt::UI::QeltText>()) label->SetText(text);
}

UIDataPtr BoxData(EMsgBoxType type, std::string title, std::string content, std::optional<MsgBoxBtnParam> first,
                  std::optional<MsgBoxBtnParam> second, ButtonColorGroup colors) {
    const auto data = std::make_shared<UIMsgBoxInitData>();
    data->Typ = type;
    data->colorGroup = colors;
    data->Title = std::move(title);
    data->Content = std::move(content);
    data->Btn1data = std::move(first);
    data->Btn2data = std::move(second);
    return data;
}

}  // namespace

void UIMsgBox::Push(EMsgBoxType typ, std::string title, std::string content, std::optional<MsgBoxBtnParam> btn1data,
                    std::optional<MsgBoxBtnParam> btn2data, ButtonColorGroup colorGroup) {
    WndMgr::Show<UIMsgBox>(
        BoxData(typ, std::move(title), std::move(content), std::move(btn1data), std::move(btn2data), colorGroup));
}

void UIMsgBox::PushNetDisconnectBox(Callback<> onClick) {
    using Qelt::Localization::LocalizationMgr;
    // Runs from `Answer`, so the box has already been told to hide when the restart begins.
    const auto reconnect = [onClick](const std::any&) {
        GameHooks::Get().restart();
        onClick();
    };
    const UIDataPtr data = BoxData(EMsgBoxType::one_nc, LocalizationMgr::Get("LC_MENU_server_disconnected_title"),
                                   LocalizationMgr::Get("LC_MENU_server_disconnected_desc"),
                                   MsgBoxBtnParam{LocalizationMgr::Get("LC_MENU_reconnect_cap"), reconnect}, {},
                                   ButtonColorGroup::Default);
    WndMgr::Show<BoxNetDisconnect>(BoxNetDisconnect::kName, data);
}

bool UIMsgBox::HidesOnMask() const {
    const auto data = DataAs<UIMsgBoxInitData>();
    // Without data there is no question to answer, so a click beside the box may hide it.
    return !data || HasCloseButton(data->Typ);
}

void UIMsgBox::OnLoad() {
    const Ref<SceneObject> group = GetChild(kButtonGroup);
    if (!group) return;
    for (const Ref<SceneObject>& button : group->Children()) {
        // Must be read before the first `Offer` replaces a label's text, since `Offer` uses these
        // keys to restore it.
        if (const Ref<UniformText> label = LabelOf(*button)) templateLabels_[button->Name()] = label->Key();
    }
}

void UIMsgBox::OnShown() {
    UIBase::OnShown();
    const auto data = DataAs<UIMsgBoxInitData>();
    const Ref<SceneObject> root = GetChild(kCentre);
    if (!data || !root) return;
    const ESortingOrder lowest = HasCloseButton(data->Typ) ? SortingOrder() : ESortingOrder::GlobalMsgBox;
    // Taking the maximum only ever raises the box: a derived box with a higher order, such as
    // `BoxNetDisconnect`, keeps its own.
    SetCanvasOrder(static_cast<int>(std::max(SortingOrder(), lowest)));
    ShowChild("CentreOther/Board/Content/Toggle", false);
    SetTitleAndContent(*root, *data);
    SetCloseButton(*root, *data);
    SetButtons(*root, *data);
}

void UIMsgBox::SetTitleAndContent(SceneObject& root, const UIMsgBoxInitData& data) {
    SetTextAt(root, "Board/TitleBar/TxtTitle", data.Title);
    SetTextAt(root, "Board/Content/TxtInfo", data.Content);
}

void UIMsgBox::SetCloseButton(SceneObject& root, const UIMsgBoxInitData& data) {
    const Ref<SceneObject> close = root.Find("Board/TitleBar/BtnClose");
    if (!close) return;
    close->SetActive(HasCloseButton(data.Typ));
    // The panel can be shown repeatedly. Without this removal, a click would be handled once for
    // each showing, and a listener would stay on a hidden button.
    RemoveListener(EventTriggerType::Click, close);
    if (close->IsActiveItself()) AddListener(EventTriggerType::Click, close, Bind(this, &UIMsgBox::OnClickClose));
}

void UIMsgBox::SetButtons(SceneObject& root, const UIMsgBoxInitData& data) {
    const Ref<SceneObject> group = root.Find(kButtonGroup);
    if (!group) return;
    // Must come before `first_` and `second_` are overwritten, because they are the only record of
    // which buttons have listeners.
    UnbindButtons();
    // Clears the choice of the last showing. `Offer` activates the buttons that are needed now.
    for (const Ref<SceneObject>& button : group->Children()) button->SetActive(false);

    first_ = {nullptr, data.Btn1data};
    second_ = {nullptr, data.Btn2data};
    if (ButtonCount(data.Typ) == 1) first_.button = group->Find(SingleButton(data.colorGroup));
    if (ButtonCount(data.Typ) == 2) {
        const auto [left, right] = ButtonPair(data.colorGroup);
        first_.button = group->Find(left);
        second_.button = group->Find(right);
    }
    // Hides the whole group when no button was chosen or found.
    group->SetActive(first_.button || second_.button);
    Offer(first_, Bind(this, &UIMsgBox::OnClickBtn1));
    Offer(second_, Bind(this, &UIMsgBox::OnClickBtn2));
}

void UIMsgBox::Offer(const Choice& choice, PointerHandler onClick) {
    if (!choice.button) return;
    if (const Ref<UniformText> label = LabelOf(*choice.button)) {
        label->SetText(choice.data ? choice.data->str : "");
        // An earlier showing may have replaced the label, so the template's key is set again.
        if (!choice.data) label->SetKey(templateLabels_[choice.button->Name()]);
    }
    if (choice.data) AddListener(EventTriggerType::Click, choice.button, std::move(onClick));
    // The first button is offered before the second, so moving each to the end puts them in that
    // order, whatever the template's order. For `GoldBlue`, gold ends up just before blue.
    choice.button->SetAsLastSibling();
    choice.button->SetActive(true);
}

// Takes a copy, because the function may push another box, and showing that box overwrites
// `first_` and `second_`.
void UIMsgBox::Answer(std::optional<MsgBoxBtnParam> answer) {
    // Hides first, because `Push` does nothing while the box is open.
    CallHideFunc();
    if (answer) answer->func(answer->param);
}

void UIMsgBox::CallHideFunc() {
    // Prevents a second click from answering again while the box is closing.
    UnbindButtons();
    // `BoxNetDisconnect` shares this code, so the name decides which of the two panels is hidden.
    WndMgr::Hide<UIMsgBox>(Name());
}

void UIMsgBox::UnbindButtons() {
    for (const Ref<SceneObject>& button : {first_.button, second_.button}) {
        if (button) RemoveListener(EventTriggerType::Click, button);
    }
}

}  // namespace UI
