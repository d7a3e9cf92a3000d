#include <atomic>

#include "base/Json.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/SharedLibrary.h"
#include "engine/storage/Settings.h"
#include "sdk/device/GameFileUtilAndroid.h"
#include "sdk/device/ZorvOpenUDID.h"
#include "sdk/log/FoundationLogger.h"
#include "sdk/log/ZorvLogManager.h"
#include "tests/support/SdkTest.h"

using namespace Zorv;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::MatchesRegex;

namespace {

constexpr char kMirrorFile[] = "MORVANE-ZORV-STORAGE/Muster/MORVANE-ZORV-NEWUDIDs";

/// A phone that has granted the storage permission.
class PhoneWithStorage final : public AndroidBridge {
public:
    explicit PhoneWithStorage(std::string root) : root_(std::move(root)) {}

    AndroidValue Activity() override { return AndroidObject{1}; }
    AndroidValue CallStatic(const std::string&, const std::string&, const Arguments&) override {
        return AndroidObject{2};
    }
    AndroidValue Call(AndroidObject object, const std::string& method, const Arguments& arguments) override {
        if (method == "checkSelfPermission") return int64_t{0};
        return method == "getAbsolutePath" ? root_ : AndroidBridge::Call(object, method, arguments);
    }

private:
    std::string root_;
};

class DeviceIdentityTest : public SdkTest {
protected:
    void GrantStorage() { AndroidBridge::Replace(std::make_unique<PhoneWithStorage>(storage.Path())); }

    TemporaryFolder storage;
};

class SdkDebugLogTest : public EngineTest {};

TEST_F(DeviceIdentityTest, ANewDeviceGetsAnIdentifierThatIsStoredAndNeverLogged) {
    GrantStorage();
    Foundation::Init({}, true);
    RunFrames(2);
    const std::string udid = Foundation::GetUDID();

    EXPECT_THAT(udid, MatchesRegex("[0-9a-f]{16}\\$[0-9a-f]{32}"));
    EXPECT_EQ(Settings::GetString(ZorvOpenUDID::MVX_UDID), udid);
    EXPECT_EQ(storage.Read(kMirrorFile), udid + "\n");
    EXPECT_EQ(Foundation::GetUDID(), udid);
    EXPECT_TRUE(log.Contains("PlatformInfo.GetUDID UDID = "));
    EXPECT_FALSE(log.Contains(udid.substr(0, 16)));
    EXPECT_FALSE(log.Contains(udid.substr(17)));
}

TEST_F(DeviceIdentityTest, AnAdvertisingIdReplacesTheGuid) {
    Device::Facts().advertisingId = AdvertisingId{.id = "ad-17"};
    Settings::SetString(ZorvOpenUDID::KEY_ANDROID_ID, "A");
    Foundation::Init([&](bool success, const std::string& id) { answers.push_back(success ? id : "failed"); }, true);
    RunFrames(2);

    EXPECT_THAT(answers, ElementsAre("ad-17"));
    EXPECT_EQ(ZorvOpenUDID::GetGAID(), "ad-17");
    EXPECT_EQ(Foundation::GetUDID(), "A@ad-17");
    EXPECT_FALSE(log.Contains("ad-17"));
}

TEST_F(DeviceIdentityTest, TheMirrorFileIsUsedOnlyIfTheSettingsHaveNoIdentifier) {
    GrantStorage();
    storage.Write(kMirrorFile, "mirrored\r\n");
    EXPECT_EQ(Foundation::GetUDID(), "mirrored");

    Settings::SetString(ZorvOpenUDID::MVX_UDID, "stored");
    EXPECT_EQ(Foundation::GetUDID(), "stored");
    EXPECT_EQ(storage.Read(kMirrorFile), "stored\n");
}

TEST_F(DeviceIdentityTest, OnlyOneAdvertisingRequestIsPendingEvenIfItsCallbackThrows) {
    EXPECT_FALSE(Foundation::RequestGoogleAdvertisingID({}));
    EXPECT_TRUE(Foundation::RequestGoogleAdvertisingID([](const std::string&) {
        EXPECT_FALSE(Foundation::RequestGoogleAdvertisingID([](const std::string&) {}));
        throw std::runtime_error("broken callback");
    }));
    EXPECT_FALSE(Foundation::RequestGoogleAdvertisingID([](const std::string&) { ADD_FAILURE(); }));
    RunFrames(2);
    EXPECT_TRUE(log.Contains("broken callback"));

    Device::Facts().advertisingId.reset();
    EXPECT_TRUE(Foundation::RequestGoogleAdvertisingID([&](const std::string& id) { answers.push_back(id); }));
    EXPECT_THAT(answers, ElementsAre(""));
}

TEST_F(DeviceIdentityTest, TheLibraryCallsBackOnItsThreadAndExceptionsAreCaught) {
    std::atomic<bool> sameAnswer = false;
    const std::vector<std::string> expected = Foundation::OpenUUIDs();
    ASSERT_TRUE(Foundation::RequestOpenUUIDs([&](const std::vector<std::string>& ids) {
        sameAnswer = ids == expected && !OnMainThread();
        throw std::runtime_error("broken callback");
    }));
    ASSERT_TRUE(RunUntil([&] { return log.Contains("broken callback"); }));
    EXPECT_TRUE(sameAnswer);
    EXPECT_EQ(Foundation::StringFromCString("caf\xE9"), "café");
}

TEST_F(DeviceIdentityTest, AMissingLibraryOrFunctionIsNotSupported) {
    EXPECT_THROW(SharedLibrary("absent").Entry<void()>("CS_ZORV_Foundation_OpenUUIDs"), NotSupportedError);
    EXPECT_THROW(SharedLibrary(Foundation::DllName).Entry<void()>("Absent"), NotSupportedError);
}

TEST_F(DeviceIdentityTest, DeviceInfoIsValidJsonForAnyDeviceName) {
    Device::Facts().model = "Tab 10\" \\ Pro";
    Device::Facts().reachability = Reachability::Carrier;
    const Json info = *Json::Parse(Foundation::DeviceInfo());
    EXPECT_EQ(info["model"].AsString(), Device::Facts().model);
    EXPECT_EQ(info["network"].AsString(), "-1");
}

TEST_F(DeviceIdentityTest, UnknownLanguagesAreEnglish) {
    for (const auto& [language, code] : {std::pair{"zh", "zh"}, {"nb", "no"}, {"hi", "en"}, {"", "en"}}) {
        Device::Facts().language = language;
        EXPECT_EQ(Foundation::LocaleLanguageCode(), code);
    }
}

TEST_F(DeviceIdentityTest, SharedStorageNeedsThePermission) {
    EXPECT_EQ(GameFileUtilAndroid::GetWritePath("/a/b"), "");
    EXPECT_FALSE(GameFileUtilAndroid::Save(u"text", "/a/b"));

    GrantStorage();
    GameFileUtilAndroid::AppendFile("/a/b", "one");
    GameFileUtilAndroid::AppendFile("/a/b", "two");
    EXPECT_EQ(storage.Read("a/b"), "one\ntwo\n");
    GameFileUtilAndroid::WriteFile(storage / "a/b/below-a-file", "three");
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("FileUtil.WriteFile: {{")));
    EXPECT_TRUE(GameFileUtilAndroid::FileRemove("/a/b"));
    EXPECT_FALSE(GameFileUtilAndroid::FileExist("/a/b"));
}

TEST_F(SdkDebugLogTest, AnInvalidValueInTheSwitchFileIsLoggedAndStopsTheReading) {
    persistentFolder.Write("FoundationConfig", R"({"Foundation": true, "Names": "yes", "Global": true})");
    Foundation::GetLogConfigAtFile();
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("\"Names\"")));
    EXPECT_TRUE(Foundation::DebugLogEnable("Foundation"));
    EXPECT_FALSE(Foundation::DebugLogEnable("Names"));
}

TEST_F(SdkDebugLogTest, TheLogAndTheSubscribersHaveSeparateSwitches) {
    std::vector<std::string> relayed;
    ZorvLogManager::respondstoLogEvent().Add([&](const std::string& line) { relayed.push_back(line); });
    FoundationLogger::Log("one");
    Foundation::SetDebugLogEnable("Foundation", false);
    FoundationLogger::Log("two");
    Foundation::SetDebugLogEnable(R"({"Global": false})", true);
    FoundationLogger::Log("three");

    EXPECT_THAT(log.Texts(LogLevel::Log), ElementsAre("Foundation : two", "Foundation : three"));
    EXPECT_THAT(relayed, ElementsAre("Foundation : three"));
}

}  // namespace
