/*
 * Drives the demo game frame by frame and acts on it through points on the screen. `Play`, `Tap`
 * and `Touch` all run their frames through `PlayUntil`, the one place here that advances the
 * clock. A control is looked up by its path with `Find`, turned into a point by `PointOf`, and
 * touched by posting input and running a frame. `Start` has to succeed before the screens can be
 * opened.
 */
#include "tests/support/game/GameTest.h"

#include "base/SetIfNew.h"
#include "core/scenes/GameInstance.h"
#include "engine/loop/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/LastClick.h"
#include "engine/ui/pointer/UiHits.h"
#include "game/board/TerrainMgr.h"
#include "ui/panels/WndMgr.h"

namespace {

bool NoPanelIsLoading() {
    return std::ranges::none_of(UI::WndMgr::Stack(), [](const std::string& name) {
        const Ref<UI::UIBase> panel = UI::WndMgr::Get(name);
        return panel && panel->IsLoading();
    });
}

Ref<SceneObject> ActiveObjectAt(std::string_view path) {
    const Ref<SceneObject> object = GameTest::Find(path);
    if (!object) throw std::runtime_error(Format("there is no active object {0}", path));
    return object;
}

}  // namespace

GameTest::GameTest(int width, int height) { Screen::SetNativeSize(width, height); }

void GameTest::Start() {
    // The first scene contains its own object "Tasks".
    DestroyNow(Scenes::Find("Tasks"));
    ASSERT_EQ(Application::Start("Boot").Error(), "");
    // Drops earlier entries, so that the wait below needs one written from now on.
    log.Clear();
    ASSERT_TRUE(RunUntil([&] { return log.Contains("GSStage-Enter:GSDemoGamePlay"); }));
    ASSERT_TRUE(PlayUntil([] { return Shows("UIMainView") && !Shows("LogoLoading"); }));
}

void GameTest::Start(const SavedGame& saved) {
    saved.Store();
    Start();
}

void GameTest::Play(double seconds) {
    std::ignore = PlayUntil([] { return false; }, seconds);
}

bool GameTest::PlayUntil(const std::function<bool()>& condition, double mostSeconds) {
    // The time is rounded up to whole frames: with frames of 0.1 s, 0.25 s runs three. The wait
    // for loading panels does not count towards it.
    for (int frame = 0; frame * frameSeconds < mostSeconds; ++frame) {
        if (condition()) return true;
        clock.Advance(frameSeconds);
        Application::RunFrame();
        afterEachFrame();
        EXPECT_TRUE(RunUntil(NoPanelIsLoading));
    }
    // Accepts a condition that only the last frame made true.
    return condition();
}

Ref<SceneObject> GameTest::Find(std::string_view path) {
    if (const Ref<SceneObject> object = Scenes::Find(path)) return object;
    // Puts the suffix behind the first name: "UILevel/Root" becomes "UILevel(Clone)/Root". Without
    // a slash, `find` returns npos and `min` moves the suffix to the end.
    return Scenes::Find(std::string(path).insert(std::min(path.find('/'), path.size()), "(Clone)"));
}

bool GameTest::IsWithinReach(std::string_view path) {
    const Ref<SceneObject> control = Find(path);
    const Ref<SceneObject> front = control ? UiHits::FrontMost(PointOf(path)).object : nullptr;
    // A hit on an object inside the control counts as a hit on the control. A missing control
    // gives false before `PointOf` is called, which would throw.
    return front && front->IsWithin(*control) && !LastClick::BlocksTouchAt(PointOf(path));
}

std::string GameTest::TextAt(std::string_view path) { return ActiveObjectAt(path)->GetComponent<Text>()->GetText(); }

std::string GameTest::Toast() {
    const Ref<UI::UIBase> toast = UI::WndMgr::Get("UIPopTips");
    return toast && toast->IsShow() ? toast->gameObject()->GetComponentBelow<Text>(Among::Active)->GetText() : "";
}

Vector2 GameTest::PointOf(std::string_view path) { return UiHits::ScreenPointOf(*ActiveObjectAt(path)).value(); }

Vector2 GameTest::PointOfCell(int posId) {
    const Vector3 tile = TerrainMgr::I().GetPhalanx(std::to_string(posId))->root->Position();
    return Game::Config::GameInstance::MainCamera()->WorldToScreen(tile).XY();
}

void GameTest::Tap(std::string_view path) {
    std::optional<Vector2> before;
    // The first check within reach only records the point, so a tap needs the same point in two
    // checks with a frame between them.
    const auto isAtRest = [&] { return IsWithinReach(path) && !SetIfNew(before, PointOf(path)); };
    if (!PlayUntil(isAtRest)) throw std::runtime_error(Format("{0} cannot be tapped", path));
    Tap(PointOf(path));
}

void GameTest::Tap(Vector2 point) {
    Touch(PointerInput::Action::Press, point);
    Touch(PointerInput::Action::Release, point);
}

void GameTest::Carry(Vector2 from, Vector2 to) {
    constexpr int kSteps = 8;
    Touch(PointerInput::Action::Press, from);
    // From x = 0 to x = 80 the moves go to 10, 20 and so on, one frame each, and the last one
    // lands on `to`.
    for (int step = 1; step <= kSteps; ++step) Touch(PointerInput::Action::Move, Lerp(from, to, 1.0f * step / kSteps));
}

void GameTest::Drag(Vector2 from, Vector2 to) {
    Carry(from, to);
    Touch(PointerInput::Action::Release, to);
}

void GameTest::Touch(PointerInput::Action action, Vector2 point, int finger) {
    Input::Post(PointerInput{action, point, finger});
    // With the time of one frame, `PlayUntil` runs exactly one.
    Play(frameSeconds);
}

void GameTest::OpenBattleScreen() {
    Tap("UIMainView/Root/Middle/Battle");
    ASSERT_TRUE(PlayUntil([] { return Shows("UILevel"); }));
}

void GameTest::OpenBarracks() {
    OpenBattleScreen();
    Tap("UILevel/Root/Battle/Barracks");
    Play(0.5);
}
