#pragma once

#include <gmock/gmock.h>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClock.h"

/// The engine without a window, with a test clock and with `CoroutineMgr` in the scene. Each case runs in its own
/// process, so nothing is cleaned up. A failed case prints its log.
class EngineTest : public testing::Test {
protected:
    static constexpr double kFrameSeconds = 1.0 / 60;

    EngineTest();
    ~EngineTest() override;

    void RunFrames(int count);
    void RunFrame() { RunFrames(1); }
    void RunSeconds(double seconds);
    /// Runs frames until the condition holds, without advancing the test clock. For work on other threads. Returns
    /// false on a time-out.
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition);
    /// Starts a task and runs frames like `RunUntil` until the task is finished. Returns false on a time-out or if the
    /// task failed.
    [[nodiscard]] bool RunToEnd(Task task);

    /// Adds an asset that `Content` can load.
    static void AddContent(std::string_view path, std::string_view bytes);
    /// Adds a template, given as JSON, to the scene. The object has the template's name.
    static Ref<SceneObject> Build(std::string_view json, Ref<SceneObject> parent = {});

    TestClock& clock = TestClock::Install();
    LogRecorder log;
    /// Returned by `Folders::Persistent`.
    TemporaryFolder persistentFolder;
};
