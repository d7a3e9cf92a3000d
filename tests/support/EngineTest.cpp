/*
 * Starts the parts of the engine that tests need and drives its frames by hand. `RunFrames` moves
 * the test clock, for behaviour that depends on game time. `RunUntil` waits in real time instead,
 * and `RunToEnd` uses it to follow a task.
 */
#include "tests/support/EngineTest.h"

#include <iostream>
#include <thread>

#include "base/Strings.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/content/Content.h"
#include "engine/loop/Application.h"
#include "engine/maths/Random.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Folders.h"
#include "engine/tasks/Scheduler.h"
#include "tests/support/WaitUntil.h"

namespace {

// A content source with a single file. The path is stored in lower case and compared exactly, so
// it is found by a lower-case path. `Read` ignores its argument and relies on `Has` being asked
// first.
class OneFile final : public ContentSource {
public:
    OneFile(std::string_view path, std::string_view bytes) : path_(Strings::ToLower(path)), bytes_(ToBytes(bytes)) {}

    bool Has(const std::string& path) const override { return path == path_; }
    Result<Bytes> Read(const std::string&) const override { return bytes_; }

private:
    std::string path_;
    Bytes bytes_;
};

}  // namespace

EngineTest::EngineTest() {
    // A fixed seed makes random values repeat from run to run.
    Random::Seed(1);
    EXPECT_EQ(BuiltInBundle::Open().Error(), "");
    Folders::SetPersistent(persistentFolder.Path());
    SceneObject::Create("Tasks")->AddComponent<Qelt::CoroutineMgr>();
}

EngineTest::~EngineTest() {
    if (!HasFailure()) return;
    for (const auto& [text, stack, level] : log.Messages()) {
        std::cerr << '[' << Log::LevelName(level) << "]: " << text << '\n' << stack;
    }
}

void EngineTest::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) {
        clock.Advance(kFrameSeconds);
        Application::RunFrame();
    }
}

// Rounds, because a quotient such as 29.999 would otherwise lose a frame: 0.5 seconds are 30
// frames.
void EngineTest::RunSeconds(double seconds) { RunFrames(static_cast<int>(std::lround(seconds / kFrameSeconds))); }

bool EngineTest::RunUntil(const std::function<bool()>& condition) {
    const auto deadline = std::chrono::steady_clock::now() + kTestTimeout;
    // The condition is tested before the first frame, so one that already holds runs no frame.
    while (!condition()) {
        if (std::chrono::steady_clock::now() > deadline) return false;
        std::this_thread::sleep_for(std::chrono::microseconds(200));
        Application::RunFrame();
    }
    return true;
}

bool EngineTest::RunToEnd(Task task) {
    const TaskHandle handle = Scheduler::Start(std::move(task));
    // The error is read after the task is done; a time-out skips it.
    return RunUntil([&] { return handle->IsDone(); }) && handle->Error().empty();
}

void EngineTest::AddContent(std::string_view path, std::string_view bytes) {
    Content::Mount(std::make_shared<OneFile>(path, bytes));
}

Ref<SceneObject> EngineTest::Build(std::string_view json, Ref<SceneObject> parent) {
    const Ref<SceneObject> stored = Templates::Read(*Json::ParseHandwritten(json), "Test.prefab");
    const Ref<SceneObject> copy = Templates::Copy(*stored, parent);
    // Sets the name explicitly, so the result does not depend on how `Copy` names its objects.
    if (copy) copy->SetName(stored->Name());
    return copy;
}
