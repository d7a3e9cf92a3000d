/*
 * Checks when tasks start, wait, resume and end, and how background work reports back to the main
 * thread. Tasks are coroutines that run up to their first wait when started and continue as the
 * test runs frames. Count is the measuring tool: its step counter tells how often a task has
 * resumed. The later tests put the same tasks under names or owners, and queue work between
 * threads.
 */
#include <thread>

#include "core/tasks/CoroutineMgr.h"
#include "core/tasks/ThreadMgr.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Workers.h"
#include "tests/support/EngineTest.h"

namespace {

using Qelt::CoroutineMgr;
using Qelt::ThreadMgr;
using testing::ElementsAre;

using TaskTest = EngineTest;

/// Counts its steps, with a wait after each.
Task Count(int* steps, Wait wait, int total = 1000) {
    while (++*steps < total) co_await wait;
}

// Waits first, so the exception arises when the task resumes and not within the call that starts
// it.
Task Fail() {
    co_await Wait::NextFrame();
    throw std::runtime_error("oops");
}

// Only the innermost level waits, and each outer one adds 1 to its result: Depth(2) gives 1 + 1 +
// 0 = 2.
TaskOf<int> Depth(int levels) {
    if (levels == 0) {
        co_await Wait::NextFrame();
        co_return 0;
    }
    co_return 1 + co_await Depth(levels - 1);
}

TEST_F(TaskTest, EachWaitResumesInItsFrame) {
    int shortSteps = 0;
    const struct {
        const char* name;
        std::function<Wait()> wait;
        int frames;
    } cases[] = {
        {"next frame", Wait::NextFrame, 1},
        {"end of frame", Wait::EndOfFrame, 1},
        {"no time", [] { return Wait::Seconds(0); }, 1},
        {"a second", [] { return Wait::Seconds(1); }, 60},
        {"what is so", [] { return Wait::Until([] { return true; }); }, 1},
        {"a frame number",
         [] { return Wait::Until([end = Time::FrameNumber() + 5] { return Time::FrameNumber() == end; }); }, 5},
        {"another task", [&] { return Wait(Scheduler::Start(Count(&shortSteps, {}, 3))); }, 3},
    };
    // Each wait is made only when its case begins, since the frame number case counts from the
    // current frame. The case of another task needs three frames: that task takes its third step
    // in the second frame, and the waiting one resumes in the next.
    for (const auto& [name, wait, frames] : cases) {
        int steps = 0;
        Scheduler::Start(Count(&steps, wait(), 2));
        // The first step is taken on starting, so one frame before the end the counter must still
        // be 1.
        RunFrames(frames - 1);
        EXPECT_EQ(steps, 1) << name;
        RunFrame();
        EXPECT_EQ(steps, 2) << name;
    }
}

Task Nest(std::string* story) {
    *story += std::to_string(co_await Depth(50));
    try {
        co_await Fail();
    } catch (const std::runtime_error& error) {
        *story += error.what();
    }
    co_await Fail();
    *story += "never";
}

TEST_F(TaskTest, InnerTasksReturnResultsAndExceptions) {
    std::string story;
    const TaskHandle handle = Scheduler::Start(Nest(&story));
    // One frame each is needed for the 50 nested tasks together, for the caught failure and for
    // the one that is not caught.
    RunFrames(3);
    EXPECT_EQ(story, "50oops");
    EXPECT_TRUE(handle->IsDone());
    EXPECT_NE(handle->Error(), "");
    // The exception that the task caught itself must not be logged, so there is one entry and not
    // two.
    EXPECT_THAT(log.Texts(LogLevel::Exception), ElementsAre("oops"));
}

Task DestroyOwnObject(Ref<SceneObject> object, int* steps) {
    co_await Wait::NextFrame();
    DestroyNow(object);
    // The object is gone, but this code runs on to its next wait. Count therefore still takes one
    // step.
    co_await Count(steps, {});
}

TEST_F(TaskTest, DestroyingItsComponentStopsATaskEvenFromInside) {
    int steps = 0;
    const auto object = SceneObject::Create("a");
    // Tasks of an inactive object run all the same.
    object->SetActive(false);
    const auto component = object->AddComponent<Component>();
    const TaskHandle sleeper = component->StartTask(Count(&steps, Wait::Seconds(100)));
    component->StartTask(DestroyOwnObject(object, &steps));
    RunFrames(5);
    // One step comes from the sleeper as it starts and one from the task that destroyed its own
    // object. Neither may resume after that.
    EXPECT_EQ(steps, 2);
    EXPECT_TRUE(sleeper->IsDone());
}

TEST_F(TaskTest, AnOperationFinishesWithoutFramesButNotifiesInAFrame) {
    int told = 0;
    const auto operation = Workers::Start([] { throw std::runtime_error("disk full"); });
    operation->WhenDone([&] { ++told; });
    operation->Finish();
    operation->WhenDone([&] { ++told; });
    EXPECT_EQ(operation->Error(), "disk full");
    // Finish completes the work at once, but both callbacks, even the one added afterwards, must
    // wait for a frame.
    EXPECT_EQ(told, 0);
    RunFrames(2);
    EXPECT_EQ(told, 2);
}

TEST_F(TaskTest, ATaskStartedByAFinishedOperationAlsoWaitsForTheNextFrame) {
    int steps = 0;
    const auto operation = Workers::Start([] {});
    operation->Finish();
    operation->WhenDone([&] { Scheduler::Start(Count(&steps, Wait::NextFrame())); });
    RunFrame();
    // The callback starts the task in this frame. Its first wait must last until the following
    // one, even though the task began in the middle of a frame.
    EXPECT_EQ(steps, 1);
    RunFrame();
    EXPECT_EQ(steps, 2);
}

TEST_F(TaskTest, ANamedTaskReplacesOneWithTheSameName) {
    int first = 0, second = 0;
    CoroutineMgr::StartCoroutine(Count(&first, {}), "march");
    CoroutineMgr::StartCoroutine(Count(&second, {}, 4), "march");
    // The second task has taken three of its four steps by now and ends in the next frame. The
    // first one stays at the step it took on starting.
    RunFrames(2);
    EXPECT_TRUE(CoroutineMgr::HasCoroutine("march"));
    RunFrame();
    EXPECT_FALSE(CoroutineMgr::HasCoroutine("march"));
    EXPECT_EQ(first, 1);
    EXPECT_THAT(log.Errors(), ElementsAre("march, 失败!"));
}

TEST_F(TaskTest, ASuspendedTaskRepeatsItsWaitWhenItIsResumed) {
    int steps = 0;
    CoroutineMgr::StartCoroutine(Count(&steps, Wait::Seconds(2)), "drum");
    CoroutineMgr::SuspendCoroutine("drum");
    // The wait of 2 seconds runs out while the task is suspended and starts over, so it next ends
    // after 4 seconds, which is 1 second after the task is resumed.
    RunSeconds(3);
    CoroutineMgr::ResumeCoroutine("drum");
    RunSeconds(0.9);
    EXPECT_EQ(steps, 1);
    RunSeconds(0.1);
    EXPECT_EQ(steps, 2);
}

TEST_F(TaskTest, ANamedTaskIsRemovedWithItsOwnerButNotAfterAnException) {
    // Its wait does not end by itself, so the task can only go away together with its owner.
    struct Never : Qelt::IYieldObject {
        bool IsDone() override { return false; }
    };
    int steps = 0;
    const auto owner = SceneObject::Create("owner");
    CoroutineMgr::StartCoroutine(Count(&steps, std::make_shared<Never>()), "owned", owner);
    CoroutineMgr::StartCoroutine(Fail(), "thrower");
    RunFrames(3);
    DestroyNow(owner);
    RunFrame();
    EXPECT_EQ(steps, 1);
    EXPECT_FALSE(CoroutineMgr::HasCoroutine("owned"));
    EXPECT_TRUE(CoroutineMgr::HasCoroutine("thrower"));
}

TEST_F(TaskTest, TheMainThreadQueueRunsOutsideItsLockAndStopsAtAnException) {
    std::string story;
    // The queued function waits for a thread that queues another one. If the queue were locked
    // while its functions run, neither could go on.
    ThreadMgr::RunInMainThread(
        [&] { std::thread([&] { ThreadMgr::RunInMainThread([&] { story += "joined "; }); }).join(); });
    ThreadMgr::RunInMainThread(nullptr);
    ThreadMgr::FixedUpdate();
    ThreadMgr::RunInMainThread([] { throw std::runtime_error("oops"); });
    ThreadMgr::RunInMainThread([&] { story += "later"; });
    // The function behind the throwing one has to stay in the queue and run in the next update.
    EXPECT_THROW(ThreadMgr::FixedUpdate(), std::runtime_error);
    EXPECT_EQ(story, "joined ");
    ThreadMgr::FixedUpdate();
    EXPECT_EQ(story, "joined later");
}

TEST_F(TaskTest, AWorkerSeesItsAbortAndItsExceptionIsLogged) {
    // The worker ends only when CloseThread asks it to, and its message tells which thread it took
    // itself for. Finding "worker" in the log confirms both.
    const int id = ThreadMgr::OpenThread([] {
        while (!ThreadMgr::IsAbortRequested()) std::this_thread::yield();
        throw std::runtime_error(ThreadMgr::IsMainThread() ? "main" : "worker");
    });
    ThreadMgr::CloseThread(id);
    EXPECT_TRUE(RunUntil([&] { return log.Contains("worker"); }));
}

}  // namespace
