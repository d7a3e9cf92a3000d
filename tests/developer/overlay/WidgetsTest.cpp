#include "base/Format.h"
#include "developer/overlay/menu/UISideMenuBase.h"
#include "developer/overlay/widgets/ScrollRectExtensions.h"
#include "developer/overlay/widgets/UISliderValue.h"
#include "developer/overlay/widgets/UITabContainer.h"
#include "game/screens/bars/UIMain.h"
#include "tests/support/PanelTest.h"
#include "ui/panels/WndMgr.h"

namespace Qelt::TechArtTool {
namespace {

using enum SIDEMENU_TYPE;

class OverlayWidgetsTest : public PanelTest {
protected:
    bool Shows(std::string_view path) const { return canvas->Owner().Find(path)->ActiveInHierarchy(); }

    Ref<UISideMenuBase> ShowLoadedMenu() {
        const Ref<UISideMenuBase> menu = Show(R"({"name": "Main", "children": [
            {"name": "Menu", "components": {"UISideMenuLeft": {}}, "children": [
                {"name": "Spare", "scale": [2, 2, 2],
                 "components": {"Image": {}, "Button": {}, "UISideMenuTab": {
                     "uiLabel": "Label", "normalColor": "#0000FF", "highlightedColor": "#FF0000"}},
                 "children": [{"name": "Label", "components": {"Text": {"color": "#FFFFFF"}}}]},
                {"name": "Figures", "components": {"UISideMenuSub": {"menuType": "Graphic"}}},
                {"name": "Camera", "active": false, "components": {"UISideMenuSub": {"menuType": "Capture"}}}]}]})")
                                             ->GetComponentBelow<UISideMenuBase>(Among::All);
        menu->Load(std::array{Graphic, Capture, Info});
        return menu;
    }
};

TEST_F(OverlayWidgetsTest, MenusCreateTheirTabsFromATemplateTab) {
    const Ref<UISideMenuBase> menu = ShowLoadedMenu();
    EXPECT_FALSE(Shows("Main/Menu/Spare"));
    EXPECT_EQ(At<Text>("Main/Menu/tab-Info/Label")->GetText(), "?????");
    EXPECT_EQ(At<Text>("Main/Menu/tab-Capture/Label")->GetText(), "Capture");
    EXPECT_EQ(menu->uiContents.at(0).uiTab->Owner().LocalScale(), Vector3::One());

    for (const SIDEMENU_TYPE type : {Capture, Graphic, Capture}) menu->SetMenu(type);
    EXPECT_TRUE(Shows("Main/Menu/Camera"));
    EXPECT_FALSE(Shows("Main/Menu/Figures"));
    for (const SIDEMENU_TYPE type : {Graphic, Capture, Info}) {
        const std::string tab = "Main/Menu/tab-" + EnumName(type);
        const bool chosen = type == Capture;
        EXPECT_EQ(At<Image>(tab)->GetColor(), chosen ? Color::Red() : Color::Blue());
        EXPECT_EQ(At<Text>(tab + "/Label")->GetColor(), (chosen ? Color::White() : Color{0.8f, 0.8f, 0.8f, 0.8f}));
        EXPECT_EQ(IsBold(At<Text>(tab + "/Label")->GetFontStyle()), chosen);
    }
}

TEST_F(OverlayWidgetsTest, MenusOfTheMainScreenAreFoundByTheirPages) {
    const auto data = std::make_shared<::UI::UIData>();
    data->gameObject = ShowLoadedMenu()->Owner().Parent();
    ::UI::WndMgr::AddProxy<::UI::UIMain>("UIMain", data);

    UISideMenuBase::ForceHideMenu(Info);
    EXPECT_TRUE(Shows("Main/Menu")) << "the menu has a tab for this type, but no page";
    UISideMenuBase::ForceHideMenu(Graphic);
    EXPECT_FALSE(Shows("Main/Menu"));
    UISideMenuBase::ForceAndShowMenu(Capture);
    EXPECT_TRUE(Shows("Main/Menu/Camera"));
}

TEST_F(OverlayWidgetsTest, SliderAndInputFieldStayInSync) {
    const Ref<UISliderValue> number = Show(R"({"name": "Number", "components": {"UISliderValue": {}}, "children": [
        {"name": "Slider", "include": "Assets/UI/Kit/Slider.prefab", "components": {"QeltSlider": {"maxValue": 100,
            "onValueChanged": [{"target": "..:UISliderValue", "operation": "Slider_Edited"}]}}},
        {"name": "Field", "include": "Assets/UI/Kit/InputField.prefab"}]})")
                                          ->GetComponent<UISliderValue>();
    const Ref<InputField> field = At<InputField>("Number/Field");
    std::string heard;
    number->Init([&] { heard += "start "; }, [&](float value) { heard += ToText(value) + " "; }, nullptr);

    number->Set(12.5f);
    EXPECT_EQ(field->GetText(), "12.5");
    At<Slider>("Number/Slider")->SetValue(40);
    EXPECT_EQ(field->GetText(), "40");
    EXPECT_EQ(heard, "40 ");

    const std::tuple<const char*, float, const char*> cases[] = {
        {"150", 100, "start 100 "}, {"many", 100, "start "}, {"nan", 100, "start "}, {" -3 ", 0, "start 0 "}};
    for (const auto& [typed, value, calls] : cases) {
        heard.clear();
        field->SetText(typed);
        number->InputField_Edited();
        EXPECT_EQ(number->Get(), value) << typed;
        EXPECT_EQ(heard, calls) << typed;
    }
}

TEST_F(OverlayWidgetsTest, TabContainersShowThePageOfOneActiveTab) {
    Show(R"({"name": "Strip", "components": {"UITabContainer": {"tabColorON": "#FF0000"}}, "children": [
        {"name": "Hidden", "active": false, "components": {"Image": {}, "UITabBase": {"goMenu": "../One"}}},
        {"name": "First", "components": {"Image": {}, "UITabBase": {"goMenu": "../One"}}},
        {"name": "Second", "components": {"Image": {}, "UITabBase": {"goMenu": "../Two"}}},
        {"name": "One"}, {"name": "Two"}]})");
    for (const int index : {1, 2, -1}) At<UITabContainer>("Strip")->SetIdx(index);
    EXPECT_TRUE(Shows("Strip/Two") && !Shows("Strip/One"));

    At<UITabBase>("Strip/First")->Do();
    EXPECT_TRUE(Shows("Strip/One") && !Shows("Strip/Two"));
    EXPECT_EQ(At<Image>("Strip/First")->GetColor(), Color::Red());
    EXPECT_EQ(At<Image>("Strip/Second")->GetColor(), Color::White());

    At<UITabContainer>("Strip")->HideAllMenus();
    EXPECT_FALSE(Shows("Strip/One"));
}

TEST_F(OverlayWidgetsTest, ButtonsShowOffAndRestoreHiddenObjects) {
    Show(R"({"name": "Button", "components": {"Image": {}, "UIBtnShowUI": {},
        "UIBtnShowHide": {"imgBG": ".", "txtLabel": "Label", "colorDefault": "#FF000080"}},
        "children": [{"name": "Label", "components": {"Text": {}}}]})");
    At<UIBtnShowHide>("Button")->State(false);
    EXPECT_EQ(At<Image>("Button")->GetColor(), (Color{0.8f, 0, 0, 1}));
    EXPECT_EQ(At<Text>("Button/Label")->GetText(), "Off");

    bool isBack = false;
    At<UIBtnShowUI>("Button")->Show([&](bool shown) { isBack = shown; });
    At<UIBtnShowUI>("Button")->Do();
    EXPECT_TRUE(isBack && !Shows("Button"));
}

TEST_F(OverlayWidgetsTest, TheSnapPositionScrollsARowIntoView) {
    Show(R"({"name": "List", "include": "Assets/UI/Kit/ScrollList.prefab"})");
    const Ref<ScrollArea> list = At<ScrollArea>("List");
    Ref<SceneObject> row;
    for (int count = 0; count < 20; ++count)
        row = Build(R"({"name": "Row", "components": {"UiRect": {"size": [0, 100]}}})", list->content->Owner());

    const Vector2 snap = ScrollRectExtensions::GetSnapToPositionToBringChildIntoView(*list, *row);
    list->content->Owner().SetLocalPosition({snap.x, snap.y, 0});
    EXPECT_THAT(row->Position(), IsNear(list->Owner().Position().XY()));
}

}  // namespace
}  // namespace Qelt::TechArtTool
