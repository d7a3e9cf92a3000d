/*
 * Checks the wrappers around a native library by loading a double of it that notes its last call
 * as text, returns a chosen verdict and sends answers on demand. Calls go down through Auth,
 * Gateway and Services, some of them by way of SDKPay, and results come back through handlers set
 * for each bridge. The last tests cover the copying of the built-in certificates into the
 * persistent folder, including a write that fails halfway.
 */
#include <sys/resource.h>

#include <csignal>

#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "sdk/bridges/Auth.h"
#include "sdk/bridges/Gateway.h"
#include "sdk/bridges/SDKPay.h"
#include "sdk/bridges/Services.h"
#include "tests/support/SdkTest.h"

using Qelt::SDKPay;
using testing::ElementsAre;
using testing::IsEmpty;
using Zorv::Auth;
using Zorv::Gateway;
using Zorv::Services;

namespace {

class BridgesTest : public SdkTest {
protected:
    // Members are constructed before this body runs, so library_ exists before the folder is set.
    // Its functions are looked up only when a helper calls Entry.
    BridgesTest() { SharedLibrary::SetFolder(Folders::Program() / "doubles"); }

    // The template argument must match the signature of the exported function, because a lookup by
    // name cannot check it.
    std::string LastCall() { return library_.Entry<const char*()>("Double_LastCall")(); }
    void SetVerdict(int32_t verdict) { library_.Entry<void(int32_t)>("Double_SetVerdict")(verdict); }

    void Answer(const std::string& bridge, const char* requestId, const char* result) {
        // The bridge completes the function name: "Auth" leads to Double_AnswerAuth. The temporary
        // string lives until the end of the full expression, so c_str() stays valid for the
        // lookup.
        library_.Entry<void(const char*, const char*)>(("Double_Answer" + bridge).c_str())(requestId, result);
    }

    SDKPay::ResultHandler NoteResult(std::string name) {
        // The name is captured by value because the handler outlives this call. It also holds the
        // fixture's pointer, so it must not run after the test has ended.
        return [this, name](const std::string& requestId, const std::string& result) {
            answers.push_back(name + " " + requestId + " " + result);
        };
    }

private:
    SharedLibrary library_{Services::DllName};
};

TEST_F(BridgesTest, EachOperationCallsItsFunctionWithTheArgumentsInOrder) {
    // The lambdas capture nothing, which lets them convert to plain function pointers. Different
    // numbers as arguments reveal a swapped pair, "ü" shows that text passes through unharmed, and
    // std::nullopt has to arrive as a null pointer.
    const std::pair<void (*)(), const char*> cases[] = {
        {[] { Auth::AccountLink("ü", std::nullopt); }, "Auth_AccountLink ü (null)"},
        {[] { Auth::AccountUnlink("1", "2"); }, "Auth_AccountUnlink 1 2"},
        {[] { Gateway::GetCharacters("1"); }, "Gateway_GetCharacters 1"},
        {[] { Gateway::GetCharactersThirdParty("1", "2"); }, "Gateway_GetCharactersThirdParty 1 2"},
        {[] { Gateway::CreateCharacter("1", "2"); }, "Gateway_CreateCharacter 1 2"},
        {[] { Gateway::DelCharacter("1", "2", "3"); }, "Gateway_DelCharacter 1 2 3"},
        {[] { Gateway::CharacterLogin("1", "2"); }, "Gateway_CharacterLogin 1 2"},
        {[] { Gateway::CharacterEnable("1"); }, "Gateway_CharacterEnable 1"},
        {[] { Gateway::CharacterTransfer("1", "2"); }, "Gateway_CharacterTransfer 1 2"},
        {[] { Gateway::CharacterForbid("1"); }, "Gateway_CharacterForbid 1"},
        {[] { Gateway::CharacterAllow("1"); }, "Gateway_CharacterAllow 1"},
        {[] { Gateway::AccountReset("1", "2"); }, "Gateway_AccountReset 1 2"},
        {[] { Gateway::GetGameServers(); }, "Gateway_GetGameServers"},
        {[] { Gateway::CharacterVerify("1", "2"); }, "Gateway_CharacterVerify 1 2"},
        {[] { Gateway::MetainfoUpdate("1", "2"); }, "Gateway_MetainfoUpdate 1 2"},
        {[] { Services::SetLogLevel(-3); }, "Services_SetLogLevel -3"},
        // Calls through the module:
        {[] { SDKPay::ServicesInit("1", "2", "3", "4", "5", "6", "7"); }, "Services_Init 1 2 3 4 5 6 7"},
        {[] { SDKPay::SetGameServerId("1"); }, "Services_SetGameServerId 1"},
        {[] { SDKPay::ExternalAuthorize("1", "2", "3", "4"); }, "Auth_ExternAuthorize 1 2 3 4"},
        {[] { SDKPay::Authorize("1", "2", "3", "4", {}); }, "Auth_Authorize 1 2 3 4"},
        {[] { SDKPay::VerifyThirdParty("1", "2", "3", "4", {}); }, "Auth_VerifyThirdParty 1 2 3 4"},
        {[] { SDKPay::PictureCode({}); }, "Auth_PictureCode"},
        {[] { SDKPay::AuthorizeAnonymous("1", "2", "3", "4", "5", "6", "7", {}); },
         "Auth_AuthorizeAnonymous 1 2 3 4 5 6 7"},
    };
    for (const auto& [call, expected] : cases) {
        call();
        EXPECT_EQ(LastCall(), expected);
    }
}

TEST_F(BridgesTest, AnyNumberButZeroIsTrueAndANullTextIsEmpty) {
    // The low byte of 256 is zero, so reading the result as a one-byte bool would give false. The
    // whole 32-bit number has to be compared with zero.
    SetVerdict(256);
    EXPECT_TRUE(Auth::PictureCode());
    EXPECT_EQ(Auth::GetResult(), "Auth_GetResult 0");
    EXPECT_EQ(Gateway::GetResult(), "Gateway_GetResult 0");
    EXPECT_EQ(Services::GetServiceAddress("地图"), "Services_GetServiceAddress 地图 0");
    SetVerdict(0);
    EXPECT_FALSE(Auth::PictureCode());
    // With a zero verdict the double returns a null text, which must become an empty string and
    // not be dereferenced.
    EXPECT_EQ(Auth::GetResult(), "");
}

TEST_F(BridgesTest, WithoutALibraryEachCallSearchesForItAgain) {
    // The program folder itself has no library, so both a direct call and one through the module
    // throw.
    SharedLibrary::SetFolder(Folders::Program());
    EXPECT_THROW(Gateway::GetGameServers(), NotSupportedError);
    EXPECT_THROW(SDKPay::PictureCode({}), NotSupportedError);
    SharedLibrary::SetFolder(Folders::Program() / "doubles");
    // The failed search is not remembered: the same call succeeds as soon as the folder is right.
    EXPECT_TRUE(Gateway::GetGameServers());
}

TEST_F(BridgesTest, EachBridgeHasItsOwnHandlerAndNoExceptionEntersTheLibrary) {
    Auth::SetResultHandler(NoteResult("auth"));
    Gateway::SetResultHandler(NoteResult("gateway"));
    Answer("Auth", Auth::RequestIdAccountLink, "linked");
    // The null result reaches the handler as an empty text, which is why the expected entry ends
    // in a space.
    Answer("Gateway", Gateway::RequestIdDelCharacter, nullptr);
    EXPECT_THAT(answers, ElementsAre("auth AUTH2_ACCOUNT_LINK linked", "gateway GATEWAY_DELETE_CHARACTER "));

    // An exception must not unwind through the library's frames, so it is caught at the boundary
    // and only its message is logged.
    Gateway::SetResultHandler([](auto&&...) { throw std::runtime_error("broken handler"); });
    Answer("Gateway", "", "");
    EXPECT_TRUE(log.Contains("broken handler"));
}

TEST_F(BridgesTest, OnlyTheLatestHandlerReceivesAResultAndOnlyOne) {
    SDKPay::Authorize("", "", "", "", NoteResult("first"));
    // This request replaces the handler of the one before, so "first" receives nothing, even
    // though its own request was never answered.
    SDKPay::PictureCode(NoteResult("second"));
    Answer("Auth", "id", "1");
    // The previous answer used up the handler, so this one finds none and is dropped.
    Answer("Auth", "id", "dropped");
    SDKPay::VerifyThirdParty("", "", "", "", NoteResult("third"));
    Answer("Auth", "id", "2");
    EXPECT_THAT(answers, ElementsAre("second id 1", "third id 2"));
}

TEST_F(BridgesTest, ARequestFromAHandlerKeepsItsOwnHandler) {
    // The outer handler makes a new request while it is running. The stored handler therefore has
    // to be released before it is called; clearing it afterwards would discard "inner", and the
    // second answer would be lost.
    SDKPay::PictureCode(
        [this](auto&&...) { SDKPay::AuthorizeAnonymous({}, {}, {}, {}, {}, {}, {}, NoteResult("inner")); });
    Answer("Auth", "id", "picture");
    Answer("Auth", "id", "account");
    EXPECT_THAT(answers, ElementsAre("inner id account"));
}

TEST_F(BridgesTest, AnEditorCallsNeitherTheLibraryNorTheHandler) {
    Device::Facts().platform = DevicePlatform::MacEditor;
    SDKPay::Authorize("", "", "", "", NoteResult("editor"));
    SDKPay::SetGameServerId("1");
    // Passes a result in directly, as the library would. In an editor it must not reach the
    // handler given to Authorize.
    SDKPay::ResultHandlerCB("id", "stray");
    EXPECT_EQ(LastCall(), "");
    EXPECT_THAT(answers, IsEmpty());
}

TEST_F(BridgesTest, TheStartCopiesTheBuiltInCertificatesButReplacesNoCopy) {
    // No copy is requested in this test, so the file must come from the start made by the fixture.
    const std::string copy = persistentFolder.Read("cacert.pem");
    EXPECT_THAT(copy, testing::HasSubstr("-----BEGIN CERTIFICATE-----"));
    // Comparing inside EXPECT_TRUE keeps both certificate texts out of the message if they differ.
    EXPECT_TRUE(copy == AsText(*Content::Read("cacert.pem")));

    persistentFolder.Write("cacert.pem", "older");
    SDKPay::CopyRes();
    EXPECT_EQ(persistentFolder.Read("cacert.pem"), "older");
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("cacert.pem aready Exists.."));
}

TEST_F(BridgesTest, AnInterruptedCopyLeavesNoFileAndIsRepeatedAtTheNextStart) {
    // The start has already made a copy, and CopyRes replaces none, so without the removal nothing
    // would be written.
    ASSERT_TRUE(Files::Remove(persistentFolder / "cacert.pem"));
    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit drops to 1000 bytes, which breaks the write partway. Keeping the hard
    // limit allows the process to raise the soft one again.
    const rlimit fullDisk = {1000, usual.rlim_max};
    // Exceeding the limit raises SIGXFSZ, which ends the process by default. When it is ignored,
    // the write fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &fullDisk);
    SDKPay::CopyRes();
    // The limit applies to the whole process, so it is restored before anything else writes a
    // file.
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_THAT(log.Errors(), ElementsAre(testing::StartsWith("CopyRes write cacert.pem faild!!!!!!!!! e: ")));
    // A partial file would count as an existing copy and never be replaced, so a failed write has
    // to remove it.
    EXPECT_FALSE(Files::Exists(persistentFolder / "cacert.pem"));

    SDKPay::CopyRes();
    EXPECT_TRUE(log.Contains("CopyRes cacert.pem Success!!!!!!!!"));
}

// Uses no fixture, because BridgesTest starts with the module already running and its certificates
// copied.
TEST(BridgeModuleTest, MissingCertificatesAreLoggedAndTheModuleStarts) {
    const TemporaryFolder folder;
    Folders::SetPersistent(folder.Path());
    LogRecorder log;
    // Before Bootstrap the call is only logged as unsupported. Afterwards the same call goes on to
    // the library and throws, as none is found.
    SDKPay::SetGameServerId("1");
    SDKPay::Bootstrap();
    EXPECT_THROW(SDKPay::SetGameServerId("1"), NotSupportedError);
    EXPECT_THAT(log.Errors(), ElementsAre("SDKPay Not Support!", "CopyRes cacert.pem not find!!!!!!!!"));
}

}  // namespace
