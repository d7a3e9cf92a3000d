/*
 * Drives the program from start-up through the frames to the exit. `Run` goes through one fixed
 * table of steps per frame, passes each step to `Guard` and sleeps until the frame's time is used
 * up. The loop is controlled by a single atomic exit status: as long as it holds its initial
 * marker, another frame follows. Pause, focus and frame rate settings share one state object, and
 * a change of pause or focus is passed on to the components.
 */
#include "engine/loop/Application.h"

#include <algorithm>
#include <atomic>

#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "engine/animation/Animated.h"
#include "engine/animation/Tween.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/graphics/Graphics.h"
#include "engine/loop/StartupHook.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/object/DeferredDeletion.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Gestures.h"
#include "engine/platform/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/FrameCalls.h"
#include "engine/scene/NotifyComponents.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/pointer/PointerSystem.h"

namespace {

// Marks that no exit was requested, so this value is not available as an exit status.
constexpr int kStillRunning = -1;
// Atomic because `Quit` may interrupt the loop from a signal handler, and initialised at compile
// time so that it is valid before any constructor runs.
constinit std::atomic<int> gExitStatus = kStillRunning;

struct ApplicationState {
    bool paused = false;
    bool focused = true;
    bool wantsRestart = false;
    // Empty means that `displayRate` sets the pace.
    std::optional<int> frameCap;
    int displayRate = 60;
    CallbackList<> quitting;
};

Immortal<ApplicationState> gApplication;

// clang-format off
/// The steps of a frame, in order.
constexpr void (*kFrameSteps[])() = {
    Time::BeginFrame,
    Scheduler::CollectDue,
    Window::PollEvents,
    Input::BeginFrame,
    Operation::DeliverCompletions,
    Gestures::Dispatch,
    PointerSystem::Dispatch,
    FrameCalls::RunEachFrame,
    Scheduler::RunDue,
    Tween::AdvanceAll,
    Animated::AdvanceAll,
    NavigationAgent::MoveAll,
    Collisions::UpdateTriggers,
    FrameCalls::RunLateInFrame,
    UiFrame::Prepare,
    Graphics::DrawFrame,
    Scheduler::RunEndOfFrame,
    Graphics::Present,
    DeferredDeletion::Run,
    Settings::FlushInBackground,
};
// clang-format on

std::chrono::nanoseconds FramePeriod() {
    // At 60 frames per second this is 16,666,666 ns. The lower limit of 1 prevents a division by
    // zero, so a cap of 0 or less gives one frame per second.
    return std::chrono::nanoseconds(std::chrono::seconds(1)) /
           std::max(1, gApplication->frameCap.value_or(gApplication->displayRate));
}

}  // namespace

// If the scene fails to load, the hooks for `BeforeFirstScene` have already run, but those for
// `AfterFirstScene` have not.
Status Application::Start(const std::string& firstScene) {
    if (Status opened = BuiltInBundle::Open(); !opened) return opened;
    StartupHook::RunAll(StartupHook::Moment::BeforeFirstScene);
    const Status loaded = Scenes::Load(firstScene, SceneMode::Single);
    if (loaded) StartupHook::RunAll(StartupHook::Moment::AfterFirstScene);
    return loaded;
}

int Application::Run() {
    Clock& clock = Time::CurrentClock();
    for (auto frameEnd = clock.Elapsed(); gExitStatus == kStillRunning;) {
        RunFrame();
        const auto now = clock.Elapsed();
        // Adding the period to the planned end, not to the current time, makes up for a sleep that
        // lasted slightly too long. After a slow frame the plan moves to the present: at 60 frames
        // per second, a frame of 40 ms is followed by no sleep, and later frames do not rush to
        // catch up.
        frameEnd = std::max(frameEnd + FramePeriod(), now);
        clock.Sleep(frameEnd - now);
    }
    Window::Hide();
    NotifyComponents(&Component::WhenApplicationQuits);
    gApplication->quitting.Invoke();
    // Comes last, so that settings changed by the components or listeners above are written too.
    Settings::Flush();
    return gExitStatus;
}

void Application::RunFrame() {
    // The order of the table matters: `Time::BeginFrame` comes first, so that all later steps see
    // the same frame time.
    for (const auto step : kFrameSteps) Guard(step);
}

void Application::Quit(int status) {
    int expected = kStillRunning;
    // Replaces only the running marker, so the first status wins. `Run` checks it between frames,
    // so the current frame is completed.
    gExitStatus.compare_exchange_strong(expected, status);
}

void Application::QuitAndRestart() {
    // Set before the exit status, so the wish is known by the time `Run` returns.
    gApplication->wantsRestart = true;
    Quit();
}

bool Application::WantsRestart() { return gApplication->wantsRestart; }

CallbackList<>& Application::Quitting() { return gApplication->quitting; }

void Application::SetPaused(bool paused) {
    if (!SetIfNew(gApplication->paused, paused)) return;
    // Time is suspended before the components hear of the pause and resumed before they hear of
    // its end, so their handlers see the matching state.
    Time::SetSuspended(paused);
    NotifyComponents(&Component::WhenApplicationPaused, paused);
    if (paused) Settings::Flush();
}

bool Application::IsPaused() { return gApplication->paused; }

void Application::SetFocused(bool focused) {
    if (SetIfNew(gApplication->focused, focused)) NotifyComponents(&Component::WhenApplicationFocused, focused);
}

void Application::SetFrameCap(std::optional<int> framesPerSecond) { gApplication->frameCap = framesPerSecond; }
std::optional<int> Application::FrameCap() { return gApplication->frameCap; }
void Application::SetDisplayRate(int framesPerSecond) { gApplication->displayRate = framesPerSecond; }
