/*
 * Registers touch handlers with InputMgr by name, simulates fingers and checks which handlers an
 * update calls and in what order. Every handler notes its name and the number of touches, and the
 * fixture's Update returns these notes and clears them.
 */
#include "ui/input/InputMgr.h"

#include "base/Format.h"
#include "tests/support/UiTest.h"

namespace Qelt {
namespace {

using testing::ElementsAre;

class InputMgrTest : public UiTest {
protected:
    InputMgr::MultiPointHandler Noting(std::string name, bool takes = false) {
        return [this, name, takes](const std::vector<Touch>& touches) {
            heard.push_back(Format("{0} {1}", name, touches.size()));
            return takes;
        };
    }
    std::vector<std::string> Update() {
        InputMgr::Update();
        return std::exchange(heard, {});
    }

    std::vector<std::string> heard;
};

TEST_F(InputMgrTest, SinglePointHandlersReceiveOnlyTheBeginOfASingleTouch) {
    InputMgr::RegisterMultiPointTouch("map", Noting("replaced"));
    InputMgr::RegisterMultiPointTouch("hidden", Noting("hidden"));
    // Registering a name again replaces its handler but keeps its place. This one returns true,
    // which ends the round, so the handler registered between the two is not called.
    InputMgr::RegisterMultiPointTouch("map", Noting("map", /*takes=*/true));
    // Notes the call and returns false in one expression, since the new string is not empty.
    InputMgr::RegisterSinglePointTouch("tap", [&](Touch) { return heard.emplace_back("tap").empty(); });
    EXPECT_THAT(Update(), ElementsAre("map 0"));
    Press({5, 5});
    EXPECT_THAT(Update(), ElementsAre("map 1", "tap"));
    MoveTo({9, 9});
    EXPECT_THAT(Update(), ElementsAre("map 1"));
    Press({50, 50}, 1);
    EXPECT_THAT(Update(), ElementsAre("map 2"));
    EXPECT_EQ(InputMgr::touchCount(), 2);

    InputMgr::Init();
    EXPECT_THAT(Update(), testing::IsEmpty());
}

TEST_F(InputMgrTest, HandlersMayChangeTheRegistryAndThrow) {
    InputMgr::RegisterMultiPointTouch("first", [&](const std::vector<Touch>&) -> bool {
        InputMgr::UnRegisterMultiPointTouch("first");
        // The second handler is removed before its turn and must not be called any more, while the
        // new one has to wait for the next frame. The exception is logged and does not keep the
        // third from its turn.
        InputMgr::UnRegisterMultiPointTouch("second");
        InputMgr::RegisterMultiPointTouch("new", Noting("new"));
        throw std::runtime_error("broken handler");
    });
    InputMgr::RegisterMultiPointTouch("second", Noting("second"));
    InputMgr::RegisterMultiPointTouch("third", Noting("third"));
    EXPECT_THAT(Update(), ElementsAre("third 0"));
    EXPECT_THAT(Update(), testing::IsEmpty()) << "handlers are called once a frame";
    RunFrame();
    EXPECT_THAT(Update(), ElementsAre("third 0", "new 0"));
    EXPECT_EQ(log.Count("broken handler"), 1);
}

}  // namespace
}  // namespace Qelt
