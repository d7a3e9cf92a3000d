/*
 * Tests the UI root and the helpers around it: listeners, lookups in the hierarchy, shortened
 * texts and rects in canvas units. The fixture puts the test canvas below the root, so hiding the
 * root also hides what the tests show. Lookups are compared by their hierarchy path, which starts
 * at the canvas and leaves out the root. Failed calls are checked through the log.
 */
#include "ui/root/UIMgr.h"

#include "engine/ui/graphics/Text.h"
#include "tests/support/UiTest.h"

namespace Qelt {
namespace {

using testing::ElementsAre;

class UIMgrTest : public UiTest {
protected:
    UIMgrTest() {
        // The root brings its own pointer system, so the one of the base fixture has to go first.
        DestroyNow(pointerSystem);
        UIMgr::Initialize();
        canvas->Owner().SetParent(UIMgr::UIRoot());
    }

    // Turns a null result into "none", so that lookups that fail fit into the same table as the
    // others.
    static std::string PathOf(Ref<SceneObject> object) { return object ? UIMgr::GetHierarchyPath(object) : "none"; }
};

TEST_F(UIMgrTest, TheRootContainsThePointerSystemAndHidesAllPanels) {
    const Ref<SceneObject> root = UIMgr::UIRoot();
    UIMgr::Initialize();
    EXPECT_EQ(UIMgr::UIRoot(), root);
    EXPECT_TRUE(root->SurvivesSceneLoads());

    const auto button = Show(
        R"({"name": "Ok", "components": {"UiRect": {"size": [50, 50]}, "Image": {}, "EventTriggerListener": {}}})");
    int clicks = 0;
    UIMgr::AddListener(button, "onClick",
                       [&](Ref<SceneObject> sender, const PointerEvent&) { clicks += sender == button; });
    UIMgr::HideUIRoot();
    Tap(button);
    UIMgr::ShowUIRoot();
    Tap(button);
    UIMgr::CloseListener(button, "onClick");
    Tap(button);
    // Three taps, one click: the first meets a hidden root and the last a closed listener.
    EXPECT_EQ(clicks, 1);
}

TEST_F(UIMgrTest, FindsChildrenByNameAndPath) {
    const auto top = Show(R"({"name": "Top", "children": [
        {"name": "X", "active": false, "children": [{"name": "A", "children": [{"name": "B"}]}, {"name": "C"}]},
        {"name": "Y", "children": [{"name": "B"}]}, {"name": "C"}]})");
    // A plain path starts at a direct child, so "A/B" fails, while a fuzzy one may start deeper.
    // Inactive objects such as "X" are searched too. "C" yields Top/C although X/C comes earlier
    // in the tree, and a third argument restricts the search to the children of that name.
    const std::pair<Ref<SceneObject>, const char*> cases[] = {
        {UIMgr::GetChildByPath(top, "X/A/B"), "Canvas/Top/X/A/B"},
        {UIMgr::GetChildByPath(top, "A/B"), "none"},
        {UIMgr::GetChildByPath(top, "A/B", /*fuzzy=*/true), "Canvas/Top/X/A/B"},
        {UIMgr::GetChildByPath(top, "A//B", /*fuzzy=*/true), "none"},
        {UIMgr::GetChildByPath(nullptr, "A"), "none"},
        {UIMgr::GetChild(top, "C"), "Canvas/Top/C"},
        {UIMgr::GetChild(top, "B", "Y"), "Canvas/Top/Y/B"},
        {UIMgr::GetChild(top, "B", "Z"), "none"},
        {UIMgr::GetChild(nullptr, "B"), "none"},
    };
    for (const auto& found : cases) EXPECT_EQ(PathOf(found.first), found.second) << "case " << &found - cases;
    // Only the two null roots are logged as errors; a name that is not found just gives null.
    EXPECT_THAT(log.Errors(), ElementsAre("Null root node", "参数错误: 根节点为空"));
}

TEST_F(UIMgrTest, LogsThePathOfAControlWithoutAListener) {
    const auto control = Show(R"({"name": "Card", "children": [{"name": "Ok"}]})")->Find("Ok");
    UIMgr::AddListener(control, "onClick", nullptr);
    UIMgr::AddListener(nullptr, "onClick", nullptr);
    UIMgr::CloseListener(control, "onClick");
    // Exactly one error: a null control and CloseListener on a control without the component leave
    // no error behind.
    EXPECT_THAT(log.Errors(),
                ElementsAre("Failed to add listener, 'Canvas/Card/Ok' has not component 'EventTriggerListener'"));
    EXPECT_THAT(
        log.Texts(LogLevel::Warning),
        testing::IsSupersetOf({"UIMgr:AddListener() 错误, 控件为空",
                               "UIMgr:AddListeer() 错误， 控件 controlName = Ok 没有EventTriggerListener组件"}));
}

TEST_F(UIMgrTest, ShortensATextWithoutSplittingASurrogatePair) {
    const auto label = Show(R"({"name": "Label", "components": {"Text": {}}})")->GetComponent<Text>();
    // Each case holds the full value, a text that just fits and the result. Where six characters
    // fit, five are kept before the dots. Where one fits, nothing would be left, so the value
    // stays whole. The emoji takes two UTF-16 units: four units fit, but keeping three would split
    // it, so two remain.
    const std::array<const char*, 3> cases[] = {{"0000000000", "000000", "00000.."},
                                                {"0000000000", "0", "0000000000"},
                                                {"000", "000", "000"},
                                                {"00😀000", "00😀", "00.."}};
    for (const auto& [value, fitting, expected] : cases) {
        label->SetText(fitting);
        label->GetRect().SetSize(0, label->PreferredWidth() + 1);
        label->GetRect().SetSize(1, label->PreferredHeight() + 1);
        UIMgr::SetTextWithEllipsis(label, value, "..");
        EXPECT_EQ(label->GetText(), expected);
    }
}

TEST_F(UIMgrTest, ReturnsARectInCanvasUnits) {
    const auto card = Show(R"({"name": "Card", "components": {"UiRect": {"position": [30, 40], "size": [20, 10]}}})");
    // The position is the centre of the card, so the corner is at 30 - 20 / 2 = 20 and 40 - 10 / 2
    // = 35.
    EXPECT_THAT(UIMgr::GetUIRectInCanvas(canvas->Owner(), card), Covers(Rect{20, 35, 20, 10}));
    // The card carries no canvas, which gives an empty rect.
    EXPECT_EQ(UIMgr::GetUIRectInCanvas(card, card), Rect{});
}

}  // namespace
}  // namespace Qelt
