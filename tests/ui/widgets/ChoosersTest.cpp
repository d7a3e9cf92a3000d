/*
 * Shows tab groups, page views, drop-down lists and dials from inline scene descriptions, then
 * drives them with taps, drags and direct calls. The checks read back which children are active
 * and where content came to rest. Tabs and page turns finish on later frames, so the tests run
 * frames or seconds between an input and its check. The dial tests build on the same fixture and
 * fill in the dial's lists before it is first activated.
 */
#include "tests/support/UiTest.h"
#include "ui/widgets/choosers/FoldOuts.h"
#include "ui/widgets/choosers/QeltPageView.h"
#include "ui/widgets/choosers/QeltTabGroup.h"
#include "ui/widgets/choosers/RollPlate.h"

namespace {

class ChoosersTest : public UiTest {
protected:
    /// The names of the active children.
    std::string ShownIn(std::string_view path) const {
        // Names are joined without a separator in child order, so "ax" means that a and x are both
        // active. Only the child's own flag counts, even when a parent is hidden.
        std::string names;
        for (const Ref<SceneObject>& child : canvas->Owner().Find(path)->Children()) {
            if (child->IsActiveItself()) names += child->Name();
        }
        return names;
    }

    // Builds one empty object per page, for example "{}, {}, {}" for three, and none for zero. The
    // dot list starts with a single toggle whatever the count is.
    Ref<Qelt::UI::QeltPageView> ShowPages(int count) {
        std::string pages;
        for (int page = 0; page < count; ++page) pages += page == 0 ? "{}" : ", {}";
        return Show(R"({"name": "Book", "components": {"UiRect": {"size": [400, 400]}, "Image": {},
            "QeltScrollRect": {"content": "Row", "horizontal": true, "vertical": false},
            "QeltPageView": {"content": "Row", "toggleList": "Dots"}}, "children": [
            {"name": "Row", "components": {"UiRect": {"anchors": "Left", "pivot": [0, 0.5]}}, "children": [)" +
                    pages + R"(]},
            {"name": "Dots", "components": {"ToggleGroup": {}},
             "children": [{"components": {"QeltToggle": {"group": "..", "isOn": true}}}]}]})")
            ->GetComponent<Qelt::UI::QeltPageView>();
    }

    // Needs at least one toggle to be on, because the result of FirstOn is used without a check.
    int LitDot() const { return At<ToggleGroup>("Book/Dots")->FirstOn()->Owner().SiblingIndex(); }
};

TEST_F(ChoosersTest, TabsShowTheirPagesAFrameLaterIncludingTheDefaultTab) {
    Show(R"({"name": "Tabs", "components": {"QeltTabGroup": {"mDefaultTab": "B"}}, "children": [
        {"name": "A", "components": {"UiRect": {"size": [50, 50]}, "Image": {},
                                     "QeltTab": {"group": "..", "TabPage": ["../Pages/a"]}}},
        {"name": "B", "components": {"QeltTab": {"group": "..", "isOn": true, "TabPage": ["../Pages/b"],
                                                 "DeActivate": ["../Pages/x"]}}},
        {"name": "Pages", "children": [{"name": "a", "active": false}, {"name": "b", "active": false}, {"name": "x"}]}]})");
    // The default tab opens its page only after a frame. B then shows b and hides x through its
    // DeActivate list.
    RunFrame();
    const auto group = At<Qelt::UI::QeltTabGroup>("Tabs");
    EXPECT_EQ(ShownIn("Tabs/Pages"), "b");
    // With B as the last of two tabs, the search for the next one wraps round to A.
    EXPECT_EQ(group->FindNextTab()->TabTag, "A");

    Tap(&At<Toggle>("Tabs/A")->Owner());
    RunFrame();
    // Leaving B hides b and brings x back, so x follows the state of the tab that deactivates it.
    EXPECT_EQ(ShownIn("Tabs/Pages"), "ax");
    EXPECT_EQ(group->FindPreviousTab()->TabTag, "B");

    int calls = 0;
    group->TurnTabOn("B", [&] { ++calls; });
    // Neither request changes the pages before a frame has run, so the old state is still visible
    // here.
    EXPECT_EQ(ShownIn("Tabs/Pages"), "ax");
    group->TurnTabOn("none", [&] { ++calls; });
    RunFrame();
    EXPECT_EQ(ShownIn("Tabs/Pages"), "b");
    // Both callbacks run, including the one for the unknown tag "none". That tag also leaves the
    // group without a current tab, while the page of B stays open.
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(group->CurTab || group->FindNextTab());

    DestroyNow(canvas->Owner().Find("Tabs/A"));
    group->TurnTabOn("B");
    // With A destroyed, B is the only tab left and is its own successor.
    EXPECT_EQ(group->FindNextTab()->TabTag, "B");
}

TEST_F(ChoosersTest, APageViewStopsAtTheNearestPageAndSwitchesItsToggleOn) {
    const auto book = ShowPages(5);
    std::vector<int> pages;
    book->OnPageChanged = [&](int page) { pages.push_back(page); };
    // The scene holds one dot for five pages, so the other four have to come from the view.
    EXPECT_EQ(At<ToggleGroup>("Book/Dots")->Toggles().size(), 5u);
    EXPECT_EQ(LitDot(), 0);

    // Only the first call is reported: the second repeats the current page, and -1 and 5 lie
    // outside 0 to 4.
    for (const int page : {1, 1, -1, 5}) book->pageTo(page);
    Drag({380, 200}, {80, 200});
    RunSeconds(0.3);
    // Five pages lie 1/4 apart in normalized position, so 0.5 is page 2.
    EXPECT_NEAR(At<ScrollArea>("Book")->NormalizedPosition().x, 0.5f, 0.001f);
    Drag({200, 200}, {100, 200});
    // The two drags of 100 units differ only in the sensitivity, which is raised between them.
    // Together they may turn just one page, from 2 to 3.
    book->sensitivity = 4;
    RunSeconds(0.3);
    Drag({200, 200}, {100, 200});
    EXPECT_THAT(pages, testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(LitDot(), 3);
}

TEST_F(ChoosersTest, APageViewStopsAtAPageWhenItsFingerIsReleasedOrItIsDisabled) {
    const auto book = ShowPages(3);
    const auto place = [&] { return At<ScrollArea>("Book")->NormalizedPosition().x; };
    Drag({300, 200}, {260, 200}, 1);
    // The first finger pulls the row, then a second finger joins and pulls on. Both must be down
    // when the first one is released.
    Press({300, 200});
    MoveTo({260, 200});
    Press({350, 300}, 1);
    MoveTo({310, 300}, 1);
    MoveTo({30, 300}, 1);
    Release({260, 200});
    const float pulledTo = place();
    RunSeconds(0.3);
    // The second finger still holds the row, so releasing the first must not start a glide to a
    // page. The comparison is exact because nothing may move at all.
    EXPECT_EQ(place(), pulledTo);

    // The second finger is released while the view is inactive, so the view cannot rely on that
    // release to end the drag. With three pages, 0.5 is the middle one.
    book->Owner().SetActive(false);
    Release({30, 300}, 1);
    book->Owner().SetActive(true);
    RunSeconds(0.3);
    EXPECT_NEAR(place(), 0.5f, 0.001f);
}

TEST_F(ChoosersTest, APageViewStopsAtAPageWhenTheListUnderItsFingerIsHidden) {
    ShowPages(3);
    // The inner list lies on the first page and has handleDrag off, so a drag that starts on it
    // moves the book instead.
    const Ref<SceneObject> list = Build(
        R"({"components": {"UiRect": {"size": [400, 400]}, "Image": {}, "QeltScrollRect": {"handleDrag": false}}})",
        canvas->Owner().Find("Book/Row")->Child(0));
    Press({150, 200});
    MoveTo({100, 200});
    MoveTo({50, 200});
    // Proves that the drag reached the book; otherwise the final check for 0 would pass without
    // testing anything. 100 units of the 800 that three pages can scroll are about 0.125.
    ASSERT_GT(At<ScrollArea>("Book")->NormalizedPosition().x, 0.1f);
    list->SetActive(false);
    RunSeconds(0.3);
    // 0.125 is nearer to page 0 than to page 1 at 0.5, so the row returns.
    EXPECT_NEAR(At<ScrollArea>("Book")->NormalizedPosition().x, 0, 0.001f);
}

TEST_F(ChoosersTest, APageViewWithoutPagesCanBeDragged) {
    // Zero is the edge case for finding a nearest page: neither a direct call nor a drag may log
    // an error.
    ShowPages(0)->pageTo(0);
    Drag({380, 200}, {80, 200});
    RunSeconds(0.5);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(ChoosersTest, AtMostOneSectionOfADropDownListIsOpen) {
    Show(R"({"name": "List", "components": {"DropDownList": {"btnDropDowns": ["+a", "+b"], "listViews": ["A", "B"],
        "btnHideUps": ["-a", "-b"], "defaultListViewIndex": 1}}, "children": [
        {"name": "+a"}, {"name": "-a"}, {"name": "A"}, {"name": "+b"}, {"name": "-b"}, {"name": "B"}]})");
    // A closed section shows only its "+" button, an open one its "-" button and its view. Index 1
    // opens b, which gives "+a" and "-bB".
    EXPECT_EQ(ShownIn("List"), "+a-bB");
    At<Button>("List/+a")->onClick.Invoke();
    // Opening a closes b in the same step, without a frame in between.
    EXPECT_EQ(ShownIn("List"), "-aA+b");
    At<Button>("List/-a")->onClick.Invoke();
    EXPECT_EQ(ShownIn("List"), "+a+b");
}

class DialTest : public ChoosersTest {
protected:
    /// Shows a dial with four slices in the middle of the screen.
    void ShowDial(int views, const std::string& viewRect = R"("size": [80, 40])") {
        // The root starts inactive so that the buttons and views are in place before the dial is
        // first activated.
        const Ref<SceneObject> root = Build(R"({"name": "Dial", "active": false, "components": {"Image": {},
            "UiRect": {"size": [400, 400]}, "RollPlate": {"rollPlate": "Plate", "slices": 4, "sizeScale": [0.5, 0.5]}},
            "children": [{"name": "Plate"},
                         {"name": "Views", "components": {"UiRect": {"size": [300, 200]}}}]})",
                                            &canvas->Owner());
        dial = root->GetComponent<Qelt::RollPlate>();
        for (int view = 0; view < views; ++view) {
            dial->Buttons.push_back(
                Build(R"({"components": {"Button": {}}, "children": [{"name": "Text"}, {"name": "Icon"}]})",
                      dial->rollPlate));
            dial->views.push_back(
                Build(R"({"active": false, "components": {"UiRect": {)" + viewRect + "}}}", root->Find("Views")));
            // Views are named by index, so ShownIn returns the number of the view on display.
            dial->views.back()->SetName(std::to_string(view));
        }
        root->SetActive(true);
        RunFrames(2);
    }

    Ref<Qelt::RollPlate> dial;
};

TEST_F(DialTest, RotatesAroundItsCentreAndSnapsToASliceWithAView) {
    ShowDial(3);
    EXPECT_EQ(ShownIn("Dial/Views"), "1");
    // Views are scaled by sizeScale while the dial is shown, hidden ones too: 80 by 40 becomes 40
    // by 20.
    EXPECT_THAT(dial->views[0]->GetComponent<UiRect>()->Size(), IsNear(Vector2(40, 20)));

    // Around the centre (200, 200) the finger goes from straight up to about 6 degrees above the
    // right, a clockwise turn of about 84 degrees. Slices are 90 degrees wide, so the plate snaps
    // to -90, read as 270.
    Drag({200, 380}, {380, 220}, 40);
    EXPECT_EQ(ShownIn("Dial/Views"), "0");
    EXPECT_NEAR(dial->rollPlate->EulerAngles().z, 270, 0.1f);
    // This turn is only about 18 degrees, less than half a slice, so the plate falls back to 270.
    Drag({200, 380}, {260, 380});
    EXPECT_NEAR(dial->rollPlate->EulerAngles().z, 270, 0.1f);
    Drag({200, 380}, {380, 220}, 40);
    EXPECT_EQ(ShownIn("Dial/Views"), "0") << "slice 3 has no view";

    dial->HideRollPlate();
    // Hiding the dial gives the views their unscaled size back, so that showing it again does not
    // halve them twice.
    EXPECT_THAT(dial->views[0]->GetComponent<UiRect>()->Size(), IsNear(Vector2(80, 40)));
}

TEST_F(DialTest, ASecondFingerContinuesTheRotationWithoutAJump) {
    ShowDial(3);
    Press({200, 380});
    MoveTo({220, 380});
    Press({200, 20}, 1);
    MoveTo({180, 20}, 1);
    const float turned = dial->rollPlate->EulerAngles().z;
    // The second finger has taken over, so moving the first must leave the angle exactly as it is.
    MoveTo({240, 380});
    EXPECT_EQ(dial->rollPlate->EulerAngles().z, turned);
}

TEST_F(DialTest, ADialHiddenDuringADragIsUprightWhenShownAgain) {
    ShowDial(3);
    Press({200, 380});
    MoveTo({220, 380});
    MoveTo({240, 380});
    dial->HideRollPlate();
    // The release comes after the dial was hidden, so the unfinished turn has to be dropped
    // without it.
    Release({240, 380});
    dial->Owner().SetActive(true);
    EXPECT_NEAR(dial->rollPlate->EulerAngles().z, 0, 0.1f);
    EXPECT_EQ(ShownIn("Dial/Views"), "1");
}

TEST_F(DialTest, AViewWithStretchedAnchorsIsScaledToo) {
    ShowDial(2, R"("anchors": "Stretch")");
    const auto view = dial->views[0]->GetComponent<UiRect>();
    // A stretched view takes its size from its parent, here 300 by 200, so scaling has to work on
    // the resulting size: 150 by 100.
    const Vector2 full = view->ParentRect()->Size();
    EXPECT_THAT(view->Size(), IsNear(full / 2));
    dial->HideRollPlate();
    EXPECT_THAT(view->Size(), IsNear(full));
}

TEST_F(DialTest, ADialWithOneViewShowsIt) {
    ShowDial(1);
    // Dials with more views open on view 1, which does not exist here.
    EXPECT_EQ(ShownIn("Dial/Views"), "0");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
