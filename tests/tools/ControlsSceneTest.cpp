/*
 * Tests the Controls scene in two ways. ControlsTourTest plays a script in the real program and
 * then examines its log and screenshots, while ControlsSceneTest loads the scene into this process
 * to count painted frames, allocations, sounds and list rows. In the second way, OpenPage runs
 * long frames after its tap, so that each check starts from a page at rest.
 */
#include "engine/graphics/assets/PictureFile.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "foundation/audio/AudioManager.h"
#include "tests/support/AllocationCounter.h"
#include "tests/support/PanelTest.h"
#include "tests/support/RunningProgram.h"
#include "tools/controls/ControlLog.h"

namespace {

using testing::HasSubstr;
using testing::Not;

/// Runs the tour in the real program and checks the results.
class ControlsTourTest : public testing::Test {
protected:
    Picture Shot(const std::string& file) const { return *PictureFile::Decode(AsBytes(folder.Read("save/" + file))); }

    // Compares the two cuts pixel by pixel and adds 1 for each unequal pair, so 0 means that the
    // areas are identical.
    int DifferingPixels(const std::string& oneFile, const std::string& otherFile, const PixelRect& area) const {
        const Picture one = Shot(oneFile).Cut(area);
        const Picture other = Shot(otherFile).Cut(area);
        return std::transform_reduce(one.Pixels().begin(), one.Pixels().end(), other.Pixels().begin(), 0, std::plus(),
                                     std::not_equal_to());
    }

    // The folder is declared before the program because members are created in this order and the
    // program needs it. It also outlives the program.
    TemporaryFolder folder;
    RunningProgram program{folder, {"--scene", "Controls", "--script", InScripts("controls_tour.txt")}};
};

TEST_F(ControlsTourTest, OnlyEnabledControlsReact) {
    ASSERT_EQ(program.Status(), 0) << program.Log();
    const std::string log = program.LogSinceStarted();
    EXPECT_THAT(log, Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));

    size_t read = 0;
    for (const char* answer : {"March: off",      "Zoom: 1.00",      "Monkey 2: clicked", "Monkey 10000: clicked",
                               "Battle: clicked", "Join: clicked",   "Agree: clicked",    "Later: clicked",
                               "Leave: clicked",  "Back: clicked",   "Info: clicked",     "Plus: clicked",
                               "Mail: clicked",   "Muster: clicked", "Music: off",        "Rain: on",
                               "Hat: off",        "Cape: on",        "Walk: off",         "Run: on",
                               "Bananas: 1.00",   "Snack: Mango",    "Name: Bo 香蕉 🍌",   "Age: 42\n",
                               "Password: ",      "Close: clicked"}) {
        // Each search starts where the previous answer was found, so an answer that occurs only
        // earlier in the log counts as missing. The line break after "Age: 42" rules out a longer
        // number such as 421.
        read = log.find(answer, read);
        ASSERT_NE(read, std::string::npos) << answer << " is missing or in the wrong order in\n" << log;
    }
    // None of these may appear anywhere in the log. "secret" belongs to the check of "Password: "
    // above, which alone would also accept a password written in clear.
    for (const char* unexpected :
         {"NoMore:", "Shop:", "Gravity:", "Tail:", "Fly:", "Patience:", "Supper:", "General", "secret"})
        EXPECT_THAT(log, Not(HasSubstr(unexpected)));

    // The king's crown covers the sky of the canvas. The second camera shows grass.
    const Picture parade = Shot("parade.png");
    EXPECT_THAT(parade.At(360, 125), testing::Truly([](Color32 gold) { return gold.r > 230 && gold.b < 100; }));
    EXPECT_THAT(parade.At(360, 700), testing::Truly([](Color32 grass) { return grass.g > grass.b + 30; }));
    EXPECT_GT(DifferingPixels("halted.png", "zoomed.png", {56, 440, 608, 270}), 20'000);
    EXPECT_GT(DifferingPixels("words.png", "scrolled.png", {56, 730, 580, 480}), 20'000);
}

/// Runs the scene in this process.
class ControlsSceneTest : public PanelTest {
protected:
    ControlsSceneTest() {
        Build(R"({"name": "Sounds", "components": {"AudioManager": {}}})");
        EXPECT_TRUE(Scenes::Load("Controls", SceneMode::Additive));
        Graphics::SetDrawingEachFrame(true);
        RunFrames(2);
    }

    /// Runs a few long frames, in which motions and sounds finish.
    void Settle() {
        // Twelve steps of 0.25 seconds let at least 3 seconds pass in only twelve frames.
        for (int frame = 0; frame < 12; ++frame) {
            clock.Advance(0.25);
            RunFrame();
        }
    }
    void OpenPage(const std::string& name) {
        Tap(Scenes::Find("Tabs/" + name));
        Settle();
    }
};

TEST_F(ControlsSceneTest, AnIdlePageIsNotDrawnAgainAndAllocatesNothing) {
    for (const char* page : {"Choices", "Words", "Parade"}) {
        const int paintedBefore = Graphics::GetStatistics().paintedFrames;
        OpenPage(page);
        // Where the march exists it is halted first, since a moving page would have to be painted
        // again.
        if (const Ref<SceneObject> march = Scenes::Find("Camera/March")) Tap(march);
        Settle();
        const int painted = Graphics::GetStatistics().paintedFrames;
        // The page must have been painted while it opened. This shows that the counter works, so
        // an unchanged count after the 30 idle frames means something.
        EXPECT_GT(painted, paintedBefore) << page;

        // Counting starts only after the page has settled, so allocations made while opening it do
        // not matter.
        const AllocationCounter allocations;
        RunFrames(30);
        EXPECT_EQ(allocations.Count(), 0u) << page;
        EXPECT_EQ(Graphics::GetStatistics().paintedFrames, painted) << page;
    }
}

TEST_F(ControlsSceneTest, EachKindOfControlPlaysASoundWhenPressed) {
    const std::pair<const char*, const char*> cases[] = {
        {"Parade", "Monkey 1"},         {"Parade", "Camera/Zoom"}, {"Buttons", "JoinRow/Join"},
        {"Choices", "Ticks/Cape"},      {"Words", "Words/Name"},   {"Choices", "Switches/Rain"},
        {"Choices", "DropDowns/Snack"},
    };
    for (const auto& [page, control] : cases) {
        OpenPage(page);
        // The sound of the tab's own tap must have ended, or the count of 1 below could not be
        // credited to the control.
        ASSERT_EQ(Qelt::AudioManager::Instance()->PlayingAudiosCount(), 0) << control;
        Tap(Scenes::Find(control));
        EXPECT_EQ(Qelt::AudioManager::Instance()->PlayingAudiosCount(), 1) << control;
    }
}

TEST_F(ControlsSceneTest, TheLabelKeepsItsGreetingUntilTheFirstPress) {
    const Ref<ControlLog> log = Scenes::Find("Front")->GetComponent<ControlLog>();
    const Ref<Text> news = Scenes::Find("Card/News")->GetComponent<Text>();
    const std::string greeting = news->GetText();
    // Changing the toggle from code is not a press, so the greeting has to stay.
    Scenes::Find("Camera/March")->GetComponent<Toggle>()->SetOn(false);
    EXPECT_EQ(news->GetText(), greeting) << "no control has been pressed";

    const Ref<Button> bell = SceneObject::Create("Bell")->AddComponent<Button>();
    // The bell's own report is added before the log watches the bell. The text expected below is
    // this report, so watching must not replace it with a general one.
    bell->onClick.Add([log] { log->Report("Somebody is coming"); });
    log->Watch(*bell);

    bell->onClick.Invoke();
    EXPECT_EQ(news->GetText(), "Somebody is coming");
    RunFrame();
    // An ordinary press in a later frame is reported in the usual form again.
    Tap(Scenes::Find("Tabs/Buttons"));
    EXPECT_EQ(news->GetText(), "Buttons: on");
}

TEST_F(ControlsSceneTest, TheRosterScrollsThroughTenThousandMonkeysWithFewRows) {
    const Ref<ScrollArea> area = Scenes::Find("Roster")->GetComponent<ScrollArea>();
    // Position 0 is the end of the list, where the last monkey must exist. The stops before it
    // make the rows move in both large and small steps.
    for (const float position : {0.7f, 0.3f, 0.0f}) {
        area->SetNormalizedPosition(1, position);
        RunFrame();
    }
    EXPECT_TRUE(Scenes::Find("Monkey 10000"));
    // With fewer than ten children for 10,000 monkeys, rows must be reused. A handle in true
    // proportion would cover less than a thousandth of the bar, so the height checked next needs a
    // lower limit.
    EXPECT_LT(area->content->Owner().ChildCount(), 10);
    EXPECT_GT(area->verticalBar->handle->Size().y, 48);
}

}  // namespace
