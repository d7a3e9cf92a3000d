// Runs the real program with a content server whose updates are not usable.

#include <gmock/gmock.h>

#include "base/Format.h"
#include "core/resources/manifest/BundleDatas.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/ShippedHashes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/save/SaveText.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/TestDeployment.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/game/SavedGame.h"
#include "tests/support/game_server/AccountBook.h"

namespace {

namespace SaveText = Game::Data::SaveText;
using testing::HasSubstr;
using testing::Not;

constexpr int kNewestKind = 112001;
const std::string kTables = "assets.vt6.vt6demo.resourceroot.config.ab";
const std::string kArmyTable = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/ArmyCfg.tsv.txt";

std::string Shipped(const std::string& file) {
    return std::string(AsText(*Files::Read(Folders::Data() / "AssetBundles" / file)));
}

/// The content server's files that depend on the army table.
struct ServedTables {
    // Rebuilds the bundle with the army table changed, or left out if the function returns
    // nothing. The list and the hashes are then adjusted to the new bytes, so that the program
    // meets a fault in the table itself and not a hash that does not match.
    explicit ServedTables(const std::function<std::optional<std::string>(std::string)>& changeArmies) {
        const std::string shipped = Shipped(kTables);
        const Result<BundleFile> bundle = BundleFile::FromBytes(SharedBytes::Own(ToBytes(AsBytes(shipped))));
        AB::BundleDatas list = *AB::BundleDatas::FromFile(AsBytes(Shipped("AssetBundles_size")));
        BundleWriter writer;
        for (const BundleFile::Entry& entry : bundle->Entries()) {
            std::optional<std::string> text(AsText(*BundleFile::Read(entry)));
            if (entry.path == kArmyTable) text = changeArmies(*text);
            if (text)
                writer.Add(entry.path, AsBytes(*text));
            else
                list.Names.Remove(entry.path);
        }
        const Bytes file = writer.Finish(bundle->Dependencies());
        // The hash covers the finished file, so it can be taken only after the writer is done. The
        // same value goes into the shipped hashes below.
        list.Datas.Find(kTables)->SetBundleHash128(Hash128::Of(file));
        ShippedHashes shippedHashes = *ShippedHashes::FromBundle(ToBytes(AsBytes(Shipped("AssetBundles"))));
        shippedHashes.byBundleName[kTables] = Hash128::Of(file);
        tables = AsText(file);
        manifest = AsText(list.ToFile());
        hashes = AsText(shippedHashes.ToBundle());
    }

    std::string tables, manifest, hashes;
};

// The newline and the tab make the number match only as the whole first cell of a row. Adding 1
// skips the newline, so the result is the position of the first digit. If there is no such row,
// npos + 1 wraps to 0 and callers cut the table down to nothing.
size_t StartOf(int armyId, const std::string& table) { return table.find(Format("\n{0}\t", armyId)) + 1; }

// Cuts off everything from that row on, so the newest kind has to be the last row of the table.
std::string WithoutNewestKind(const std::string& table) { return table.substr(0, StartOf(kNewestKind, table)); }

class ContentFaultsTest : public testing::Test {
protected:
    /// The program's own content lacks the newest kind of army, which the content server's update adds.
    ContentFaultsTest() {
        namespace fs = std::filesystem;
        fs::create_directories(folder / "data/AssetBundles");
        fs::create_symlink(Folders::Data() / "BuiltIn.bundle", folder / "data/BuiltIn.bundle");
        for (const auto& file : fs::directory_iterator(Folders::Data() / "AssetBundles")) {
            fs::create_symlink(file, folder / "data/AssetBundles" / file.path().filename());
        }
        const ServedTables older(&WithoutNewestKind);
        for (const auto& [name, content] : {std::pair(kTables, older.tables),
                                            {"AssetBundles_size", older.manifest},
                                            {"AssetBundles", older.hashes}}) {
            // The link has to go first, because writing through it would change the shipped file
            // itself.
            fs::remove(folder / "data/AssetBundles" / name);
            folder.Write("data/AssetBundles/" + name, content);
        }
    }

    // Replaces only the list and the changed bundle on the server; the hashes are needed just for
    // the program's own content.
    void Offer(const ServedTables& content) {
        web.Answer(store + "AssetBundles_size", {.body = content.manifest});
        web.Answer(store + kTables, {.body = content.tables});
    }

    std::string Play() {
        // The script quits as soon as the game stage is entered, so each run has to get through
        // the whole start, with usable content or not. Progress stays in the folder, and the next
        // run continues from it.
        const std::vector<std::string> options{
            "--data",   "data",
            "--size",   "90x160",
            "--script", folder.Write("script", "until GSStage-Enter:GSDemoGamePlay\nquit"),
            "--config", folder.Write("config", deployment.Configuration().ToString())};
        RunningProgram program(folder, options);
        EXPECT_EQ(program.Status(), 0) << program.Log();
        return program.Log();
    }

    cspb::SyncData Stored() const {
        const Result<Json> settings = Json::Parse(folder.Read("save/settings.json"));
        return **SaveText::Read((*settings)["Vt6_Game_Server_Data"].AsString());
    }

    TestDeployment deployment;
    TestWebServer& web = deployment.services.web;
    // Has to be declared before the store path, which is built from it when the members are
    // initialized in order.
    const std::string version = *Files::ReadText(Folders::Data() / "dlc/android/version.txt");
    const std::string store = "/dlc/android/" + version + "/AssetBundles/";
    TemporaryFolder folder;
};

TEST_F(ContentFaultsTest, FaultyContentNeverRemovesAnArmy) {
    SavedGame saved{.level = 200, .gold = 780};
    // Fills 39 places with five kinds in turn, kPan to kPan + 4; the place with index 7, for
    // example, gets kPan + 2.
    for (int army = 0; army < 39; ++army) saved.board[army] = kPan + army % 5;
    // This army exists only in the updated table, which makes it the one at risk when the program
    // falls back to older content.
    saved.board[45] = kNewestKind;
    const cspb::SyncData record = saved.Record();
    const Json settings = Json::Members{{"Vt6_Game_Server_Data", SaveText::Write(record)}};
    // Saved before the first run, so that the program continues this game instead of beginning a
    // new one.
    folder.Write("save/settings.json", settings.ToString());

    const auto expectSameArmies = [&](const char* moment) {
        // The server may receive the record after the program has ended.
        ASSERT_TRUE(WaitUntil([] { return !AccountBook::I().RecordOf(/*playerID=*/2001).empty(); }));
        // Compares the copy on the device and the one on the server with the original, since a
        // loss in either could spread to the other.
        for (const cspb::SyncData& kept :
             {Stored(), SaveText::Read(AccountBook::I().RecordOf(/*playerID=*/2001))->value()}) {
            EXPECT_EQ(kept.Formation, record.Formation) << moment;
            EXPECT_EQ(kept.FormationBag, record.FormationBag) << moment;
            EXPECT_EQ(kept.GoldResCount, record.GoldResCount) << moment;
        }
    };
    const std::string fallback = "Using the content that was downloaded last";
    const std::string refusal = " is not used: the table ArmyCfg is not usable: ";

    // This run has to come first: it downloads the good update that the following runs fall back
    // on.
    EXPECT_THAT(Play(), Not(HasSubstr("is not used")));
    expectSameArmies("the update that adds the newest kind");

    Offer(ServedTables([](const std::string&) { return std::nullopt; }));
    EXPECT_THAT(Play(), AllOf(HasSubstr(refusal + "it is missing"), HasSubstr(fallback)));
    expectSameArmies("a missing table");

    // Leaves the first 20 characters of the row: "112001" and a tab take 7 of them, so the row is
    // found but ends before its later cells.
    Offer(ServedTables([](const std::string& table) { return table.substr(0, StartOf(kNewestKind, table) + 20); }));
    EXPECT_THAT(Play(), AllOf(HasSubstr(refusal + "Row 112001 has no cell"), HasSubstr(fallback)));
    expectSameArmies("a table that ends within a row");

    // This table is well formed but ends before the row of kPan, so the refusal depends on the
    // armies that are missing from it.
    Offer(ServedTables([](const std::string& table) { return table.substr(0, StartOf(kPan, table)); }));
    EXPECT_THAT(Play(), AllOf(HasSubstr(refusal + "it lacks"), HasSubstr(fallback)));
    expectSameArmies("a table that ends before the player's armies");

    // Now not even the version can be read, so there is no update to refuse and the downloaded
    // content is used right away.
    web.Answer("/dlc/android/version.txt", {.status = 503});
    EXPECT_THAT(Play(), HasSubstr(fallback));
    expectSameArmies("a faulty server");

    // Without the download only the program's own content is left, which does not know the newest
    // kind. That army still has to stay in the record.
    std::filesystem::remove(folder / "save/FetchedContent.ab");
    EXPECT_THAT(Play(), Not(HasSubstr(fallback)));
    expectSameArmies("a faulty server and no downloaded content");

    web.Answer("/dlc/android/version.txt", {.body = version});
    // Returns the table as it is, so the bundle is built anew with all rows and has to be accepted
    // after the earlier refusals.
    Offer(ServedTables([](std::string table) { return table; }));
    EXPECT_THAT(Play(), Not(HasSubstr("is not used")));
    expectSameArmies("a working server again");
}

}  // namespace
