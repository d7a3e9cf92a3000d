/*
 * Exercises what the engine reports about the device: the stored unique id, the advertising id
 * that is delivered later, and calls into Android. The tests steer it through Device::Facts, whose
 * values can be set or cleared, and through a replaceable AndroidBridge. Frames have to be run
 * before a requested advertising id reaches its listener.
 */
#include "engine/device/Device.h"

#include "engine/device/AndroidBridge.h"
#include "engine/storage/Folders.h"
#include "tests/support/EngineTest.h"

namespace {

using DeviceTest = EngineTest;

std::string UniqueIdAfterRestart() {
    // Clearing the remembered value makes the next call find the id again, as a new process would
    // have to.
    Device::Facts().uniqueId.reset();
    return Device::UniqueId();
}

TEST_F(DeviceTest, TheUniqueIdIsStoredInThePersistentFolder) {
    const std::string id = Device::UniqueId();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));
    EXPECT_EQ(UniqueIdAfterRestart(), id);

    // Nothing has been stored in the new folder yet, so a different id must be made there. An id
    // derived from the device alone would fail this check.
    Folders::SetPersistent(persistentFolder / "other");
    EXPECT_NE(UniqueIdAfterRestart(), id);
}

TEST_F(DeviceTest, TheAdvertisingIdArrivesInALaterFrameOrIsRefused) {
    std::string heard;
    // Appends instead of assigning, so a second call would show as "adad". It refers to a local
    // variable, so the answer must arrive before the test ends.
    const auto listen = [&](const AdvertisingId& answer) { heard += answer.id; };
    Device::Facts().advertisingId = AdvertisingId{.id = "ad"};
    EXPECT_TRUE(Device::RequestAdvertisingId(listen));
    // The first request is still waiting at this point. It must deliver "ad" although the fact is
    // gone, while the second request is refused at once.
    Device::Facts().advertisingId.reset();
    EXPECT_FALSE(Device::RequestAdvertisingId(listen));
    EXPECT_EQ(heard, "");
    RunFrames(2);
    EXPECT_EQ(heard, "ad");
}

TEST_F(DeviceTest, AndroidCallsFailWithoutABridge) {
    struct Phone : AndroidBridge {
        AndroidValue Activity() override { return AndroidObject{1}; }
        // Returns its first argument, so the values seen by the test have passed through the
        // bridge in both directions.
        AndroidValue Call(AndroidObject, const std::string&, const Arguments& arguments) override {
            return arguments.at(0);
        }
    };
    // Must come before Replace, since it needs the bridge that is there by default.
    EXPECT_THROW(AndroidBridge::Current().Activity(), AndroidError);

    AndroidBridge::Replace(std::make_unique<Phone>());
    const AndroidValue activity = AndroidBridge::Current().Activity();
    EXPECT_EQ(activity.Call("echo", {"text"}).AsText(), "text");
    EXPECT_EQ(activity.Call("echo", {5}).AsInteger(), 5);
    // The first call yields the number 5, which is not an object, so calling a method on it must
    // fail.
    EXPECT_THROW(activity.Call("echo", {5}).Call("onANumber"), AndroidError);
}

}  // namespace
