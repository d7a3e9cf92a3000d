/*
 * Signs, reads and applies data patches, which change settings and rows of config tables. A patch
 * file is a Base64 signature on the first line and a JSON body after it. Read checks the signature
 * and the content and returns either a patch or a reason, and only Apply changes anything. The
 * last test runs the same steps from Logo::PatchCode, where a refusal becomes an exception.
 */
#include "app/patches/DataPatch.h"

#include "app/boot/Logo.h"
#include "base/Base64.h"
#include "core/BuildConfig.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "foundation/config/CH.h"
#include "foundation/config/rows/CAudioCfg.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TestKeys.h"
#include "tests/support/TestStore.h"

namespace {

using Sounds = Cfg::H::CH<Cfg::G::CAudioCfg>;
using testing::HasSubstr;

// The signature covers the body alone, without the line break before it. Passing another private
// key gives a well-formed file from the wrong signer.
std::string Signed(const std::string& body, const std::string& privateKey = TestKeys().xmlKeys) {
    return Base64::Encode(Crypto::Rsa::Sign(privateKey, AsBytes(body))) + "\n" + body;
}

class DataPatchTest : public EngineTest {
protected:
    /// Opens a data folder with the table of sounds and these files.
    void Ship(std::map<std::string, std::string> assets = {}) {
        // Row 4 has six cells, the width that the rows in the patches below have to match.
        assets["Assets/Vt6/Vt6Demo/ResourceRoot/Config/AudioCfg.tsv.txt"] = "header\n4\tclick.ogg\t0\t0\t1\t0\n";
        WriteStore(data, {{"all.ab", assets}});
        Folders::SetData(data.Path());
        ASSERT_TRUE(RunToEnd(resources.LoadShippedRes()));
    }

    static Result<DataPatch> Read(const std::string& file, const std::string& key = TestKeys().xmlPublicKey) {
        return DataPatch::Read(AsBytes(file), key);
    }

    TemporaryFolder data;
    ResourceBoot resources{ResourceBoot::Build::Live};
};

TEST_F(DataPatchTest, ChangesSettingsAndRowsIncludingRowsInUse) {
    Ship();
    // Taken before the patch, so the check on it afterwards proves that a row already in use
    // changes in place.
    const auto click = Sounds::I(4);
    ASSERT_EQ(click->AudioPath(), "click.ogg");

    Read(Signed(R"({"settings": {"count": 2, "share": 0.5, "word": "hello"}, "tables": {"AudioCfg": [
        ["4", "clack.ogg", "0", "0", "1", "0"], ["90", "new.ogg", "0", "0", "1", "0"]]}})"))
        ->Apply();

    EXPECT_EQ(Settings::GetInt("count"), 2);
    EXPECT_EQ(Settings::GetFloat("share"), 0.5f);
    EXPECT_EQ(Settings::GetString("word"), "hello");
    EXPECT_EQ(click->AudioPath(), "clack.ogg");
    // The table had no row 90, so the patch adds it, at the end of the list.
    EXPECT_EQ(Sounds::RawList().back()->AudioPath(), "new.ogg");
}

TEST_F(DataPatchTest, UnsignedAndMalformedPatchesAreRefusedWithAReason) {
    Ship();
    // The first four fail on the signature, the third through a single added space. The others are
    // correctly signed, so their content must be the cause: 4294967296 is 2^32 and does not fit a
    // 32-bit setting, and ArmyCfg gets its own reason because Ship provides only AudioCfg.
    const std::pair<std::string, const char*> cases[] = {
        {"{}", "not signed"},
        {"\n{}", "signature is wrong"},
        {Signed("{}") + " ", "signature is wrong"},
        {Signed("{}", Crypto::Rsa::Key().xmlKeys), "signature is wrong"},
        {Signed("{"), "line 1"},
        {Signed(R"({"code": "rm"})"), "\"code\""},
        {Signed(R"({"settings": {"big": 4294967296}})"), "\"big\""},
        {Signed(R"({"settings": {"list": []}})"), "\"list\""},
        {Signed(R"({"tables": {"Nothing": []}})"), "\"Nothing\""},
        {Signed(R"({"tables": {"ArmyCfg": []}})"), "There is no config table"},
        {Signed(R"({"tables": {"AudioCfg": [["4", "short.ogg"]]}})"), "2 cells"},
        {Signed(R"({"tables": {"AudioCfg": [["4", "a.ogg", "loud", "0", "1", "0"]]}})"), "loud"},
    };
    for (const auto& [file, reason] : cases) EXPECT_THAT(Read(file).Error(), HasSubstr(reason));
    EXPECT_THAT(Read(Signed("{}"), "").Error(), HasSubstr("patch_public_key"));
    // A key without its numbers must refuse even a correctly signed body.
    EXPECT_FALSE(Read(Signed("{}"), "<RSAKeyValue/>"));
}

TEST_F(DataPatchTest, ARefusedPatchChangesNothingAndStopsLaterPatches) {
    Ship({{"Assets/Domain/Game.patch.bytes", Signed(R"({"settings": {"game": 1}})")},
          {"Assets/Domain/Framework.patch.bytes", Signed(R"({"settings": {"framework": 1}, "tables": 0})")},
          {"Assets/Domain/SDK.patch.bytes", Signed(R"({"settings": {"sdk": 1}})")}});
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"patch_public_key", TestKeys().xmlPublicKey}}));

    EXPECT_THROW(Logo::PatchCode(), std::runtime_error);

    // Game comes before Framework and stays applied, while SDK comes after it and is not reached.
    EXPECT_TRUE(Settings::Has("game"));
    EXPECT_FALSE(Settings::Has("framework") || Settings::Has("sdk"));
}

}  // namespace
