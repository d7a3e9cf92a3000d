/*
 * Drives the stage queue frame by frame with small test stages and reads their steps from the log.
 * Waiting stays unprepared until a test calls Finish, Quick finishes at once, and the broken ones
 * throw from Prepare or Update. The tests check the order of the steps, who receives events, the
 * loading bar and how the queue goes on after an exception.
 */
#include "app/stages/GSSwitchMgr.h"

#include "app/loading/LogoLoading.h"
#include "net/events/EventMgr.h"
#include "tests/support/game_server/LoginTest.h"

using testing::ElementsAre;

namespace {

// GSBase takes the handler as a type, so the tests never hold the object itself. A static counter
// lets them read what it heard.
class HLProbe final : public GSHandler {
public:
    static inline int heard = 0;

    explicit HLProbe(const IGState& stage) : GSHandler(stage, {TEventType::ValidClick}) {}
    void Handler(TEventType, const EventArgs&) override { ++heard; }
};

class Waiting : public GSBase<HLProbe> {
public:
    explicit Waiting(LoadingBar bar = LoadingBar::No) : GSBase(bar) {}
    void Finish() { SetPrepared(true); }
};

class Quick final : public Waiting {
    Task Prepare() override {
        Finish();
        return Waiting::Prepare();
    }
};

class Broken final : public Waiting {
    Task Prepare() override { throw std::runtime_error("broken stage"); }
};

class BrokenUpdate final : public Waiting {
    void Update() override {
        // An aborted stage still passes through Enter and Exit, so it stops throwing once it is
        // prepared.
        if (!Prepared()) throw std::runtime_error("broken update");
    }
};

class GSSwitchMgrTest : public LoginTest {
protected:
    std::vector<std::string> Steps() const {
        std::vector<std::string> steps;
        for (const std::string& line : log.Texts(LogLevel::Warning)) {
            // For example, GSStage-Prepare:Quick becomes Prepare:Quick.
            if (line.starts_with("GSStage-")) steps.push_back(line.substr(line.find('-') + 1));
        }
        return steps;
    }
};

TEST_F(GSSwitchMgrTest, RunsStagesInOrderAndSkipsNullStages) {
    GSSwitchMgr::ReenterCurrentStage();
    GSSwitchMgr::AbortCurrentStage();
    GSSwitchMgr::AddStage({std::make_shared<Waiting>(), nullptr, std::make_shared<Quick>()});
    RunFrames(10);
    EXPECT_THAT(Steps(), ElementsAre("Prepare:Waiting"));

    // The abort does not drop the stage on the spot: it is still entered and exited before the
    // queue goes on.
    GSSwitchMgr::AbortCurrentStage();
    RunFrames(10);
    EXPECT_THAT(Steps(),
                ElementsAre("Prepare:Waiting", "Enter:Waiting", "Exit:Waiting", "Prepare:Quick", "Enter:Quick"));
    EXPECT_EQ(log.Count("IterationStages, current top stage is null"), 1);
    EXPECT_FALSE(GSSwitchMgr::IsCurrentStageNeedHandleNetDisconnectByHeartBeat());
}

TEST_F(GSSwitchMgrTest, OnlyTheHandlerOfTheCurrentStageReceivesEvents) {
    const auto stage = std::make_shared<Waiting>();
    const auto hearers = [] {
        EventMgr::FireEvent(TEventType::ValidClick);
        return std::exchange(HLProbe::heard, 0);
    };
    GSSwitchMgr::AddStage(stage);
    // The stage is only queued at this point; its handler starts to listen when a frame makes it
    // current.
    EXPECT_EQ(hearers(), 0);
    RunFrames(2);
    EXPECT_EQ(hearers(), 1);

    stage->Finish();
    GSSwitchMgr::ReenterCurrentStage();
    // Re-entering silences the handler at once. In the frames that follow, the stage exits and is
    // prepared anew, with its flag back at false.
    EXPECT_EQ(hearers(), 0);
    RunFrames(5);
    EXPECT_EQ(hearers(), 1);
    EXPECT_FALSE(stage->Prepared());
    EXPECT_THAT(Steps(), ElementsAre("Prepare:Waiting", "Enter:Waiting", "Exit:Waiting", "Prepare:Waiting"));
}

TEST_F(GSSwitchMgrTest, TheBarHoldsAt95UntilTheStageIsPrepared) {
    const auto stage = std::make_shared<Waiting>(LoadingBar::Yes);
    GSSwitchMgr::AddStage(stage);
    RunFrames(200);
    EXPECT_FLOAT_EQ(LogoLoading::Progress(), 95);

    stage->Finish();
    RunFrames(4);
    // The bar moves one point per frame: 95 + 4 = 99. The stage is prepared by then, but is
    // entered only within the next two frames.
    EXPECT_FLOAT_EQ(LogoLoading::Progress(), 99);
    EXPECT_EQ(stage->NowStatus(), GSStatus::Prepared);
    RunFrames(2);
    EXPECT_EQ(stage->NowStatus(), GSStatus::Enter);
}

TEST_F(GSSwitchMgrTest, TheQueueContinuesAfterAStageThrows) {
    GSSwitchMgr::AddStage(std::make_shared<Broken>());
    EXPECT_EQ(AnswerBox(), DisconnectText());
    EXPECT_TRUE(log.Contains("broken stage"));
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(GSSwitchMgrTest, AStageWhoseUpdateThrowsIsAbortedWithAMessageBox) {
    GSSwitchMgr::AddStage({std::make_shared<BrokenUpdate>(), std::make_shared<Quick>()});
    EXPECT_TRUE(BoxOpens());
    RunFrames(10);
    EXPECT_THAT(Steps(), ElementsAre("Prepare:BrokenUpdate", "Enter:BrokenUpdate", "Exit:BrokenUpdate", "Prepare:Quick",
                                     "Enter:Quick"));
    // A single entry means that the first exception already aborted the stage.
    EXPECT_EQ(log.Count("broken update"), 1);
}

}  // namespace
