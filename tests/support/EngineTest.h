#pragma once

#include <gmock/gmock.h>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClock.h"

/// The engine without a window, on a test clock, with `CoroutineMgr` in the scene. Each case has a process of its own,
/// so nothing is put back afterwards. A case that fails prints its log.
class EngineTest : public testing::Test {
protected:
    static constexpr double kFrameSeconds = 1.0 / 60;

    EngineTest();
    ~EngineTest() override;

    void RunFrames(int count);
    void RunFrame() { RunFrames(1); }
    void RunSeconds(double seconds);
    /// For work on other threads: runs frames, in which no time passes on the test clock, until the condition holds.
    /// False after 30 real seconds.
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition);
    /// Starts a task and runs frames as `RunUntil` does until it is done.
    [[nodiscard]] bool RunToEnd(Task task);

    /// Makes an asset loadable through `Content`.
    static void AddContent(std::string_view path, std::string_view bytes);
    /// Brings a template, given as JSON, into the scene under the name it has there.
    static Ref<SceneObject> Build(std::string_view json, Ref<SceneObject> parent = {});

    TestClock& clock = TestClock::Install();
    LogRecorder log;
    /// What `Folders::Persistent` names.
    TemporaryFolder persistentFolder;
};
