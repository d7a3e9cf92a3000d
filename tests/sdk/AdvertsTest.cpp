/*
 * Drives the rewarded advert flow with a scripted network that notes each load and show in the
 * same list as the reward and failure callbacks. One ordered comparison can thus check how
 * requests, events and callbacks interleave. A test installs the network, calls Play and feeds in
 * event texts through Send.
 */
#include "sdk/adverts/AdvertService.h"
#include "sdk/adverts/AppLovinAds.h"
#include "tests/support/EngineTest.h"

using testing::ElementsAre;

namespace {

class AdvertsTest : public EngineTest {
protected:
    struct ScriptedNetwork final : AdvertService {
        explicit ScriptedNetwork(AdvertsTest& test) : test(test) {}
        bool IsAvailable() const override { return true; }
        bool IsRewardedReady() const override { return test.isReady; }
        void LoadRewarded() override { test.happened.push_back("load"); }
        void ShowRewarded() override {
            test.happened.push_back("show");
            // Showing uses up the advert, so a later Play finds nothing ready until another LOADED
            // arrives.
            test.isReady = false;
        }

        AdvertsTest& test;
    };

    AdvertsTest() { adverts->RegisterAdListener(Noting("reward")); }

    void StartNetwork() {
        AdvertService::Replace(std::make_unique<ScriptedNetwork>(*this));
        adverts->Init();
    }
    Callback<> Noting(std::string what) {
        return [this, what] { happened.push_back(what); };
    }
    void Send(std::initializer_list<const char*> events) {
        for (const std::string event : events) {
            // The flag is raised before the event is delivered, so a handler that asks for
            // readiness already sees it. Other events leave an earlier true alone.
            isReady |= event == "LOADED";
            adverts->onAppLovinEventReceived(event);
        }
    }

    Ref<AppLovinAds> adverts = AppLovinAds::Instance();
    std::vector<std::string> happened;
    bool isReady = false;
};

TEST_F(AdvertsTest, WithoutANetworkEachRequestFailsOnceInALaterFrame) {
    adverts->Init();
    EXPECT_FALSE(adverts->isInit());
    adverts->Play(Noting("failed"));
    adverts->Play(Noting("asked twice"));
    EXPECT_THAT(happened, testing::IsEmpty());
    // The failure comes in a later frame, and the second request made while the first is pending
    // gets no callback.
    RunFrames(3);
    adverts->Play(Noting("failed again"));
    RunFrames(3);
    EXPECT_THAT(happened, ElementsAre("failed", "failed again"));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(AdvertsTest, APreloadedAdvertLeavesNoPendingRequest) {
    StartNetwork();
    Send({"LOADED"});
    adverts->Play(Noting("failed"));
    Send({"REWARDREJECTED", "REWARDAPPROVEDINFO|20", "HIDDENREWARDED", "LOADFAILED", "HIDDENREWARDED", "LOADED"});
    EXPECT_THAT(happened, ElementsAre("load", "show", "reward", "load", "load"));
}

TEST_F(AdvertsTest, ARequestFailsOnlyWithItsOwnLoad) {
    StartNetwork();
    adverts->Play(Noting("failed"));
    Send({"LOADFAILED", "LOADFAILED", "HIDDENREWARDED", "LOADED"});
    EXPECT_THAT(happened, ElementsAre("load", "load", "failed", "load"));

    happened.clear();
    // The last LOADED left the flag true without a show, because no request was waiting. Clearing
    // it makes the next Play wait for a load.
    isReady = false;
    adverts->Play(Noting("failed"));
    Send({"LOADED", "HIDDENREWARDED", "LOADFAILED"});
    EXPECT_THAT(happened, ElementsAre("load", "show", "load"));
}

}  // namespace
