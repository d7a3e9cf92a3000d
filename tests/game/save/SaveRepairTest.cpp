/*
 * Checks how a damaged save record is repaired, both directly through RepairRecord, which changes
 * the record in place and returns what it repaired, and through a whole start of the game from a
 * stored text. Armies of known kinds are moved to places where they can be used. Armies of unknown
 * kinds stay in the record, even though they are not shown.
 */
#include "game/save/SaveRepair.h"

#include "foundation/storage/GamePlayerPrefs.h"
#include "game/save/SaveText.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/game/GameTest.h"

namespace {

class SaveRepairTest : public GameTest {};

TEST_F(SaveRepairTest, ArmiesInInvalidPlacesAreMovedToValidOnes) {
    LoadShippedBundles();
    struct Case {
        const char* what;
        std::vector<cspb::FormationData> board;
        std::vector<cspb::FormationBagData> bag;
        SavedGame expected;
    };
    // These 49 entries are empty and kPoker becomes the fiftieth, beyond the end of the bag. Its
    // row expects it on the board at 3, next to kPan.
    std::vector<cspb::FormationBagData> longBag(49);
    longBag.push_back({kPoker});
    // Displaced armies take free places from 2 upwards. In "outside" kBuckler keeps 2, so kPan
    // gets 3 and kPoker gets 4. In "twice" the first army keeps 3 and the second gets 2. Three
    // kBuckler are added only if no known army is left.
    const Case cases[] = {
        {"short lists", {{9, kPan}}, {{kPoker}}, {.board = {{9, kPan}}, .bag = {kPoker}}},
        {"outside",
         {{-1, kPan}, {49, kPoker}, {2, kBuckler}},
         {{}},
         {.board = {{2, kBuckler}, {3, kPan}, {4, kPoker}}}},
        {"twice", {{3, kPan}, {3, kPoker}}, {{}}, {.board = {{2, kPoker}, {3, kPan}}}},
        {"locked", {{48, kPan}}, {{}}, {.board = {{2, kPan}}}},
        {"long bag", {{2, kPan}}, longBag, {.board = {{2, kPan}, {3, kPoker}}}},
        {"idle battle's", {{2, kPan}, {4, 3}, {9, -5}}, {{1}}, {.board = {{2, kPan}}}},
        {"unknown",
         {{48, 999}, {3, kPan}, {3, 998}},
         {{0}, {997}},
         {.board = {{3, kPan}, {48, 999}}, .bag = {998, 997}}},
        {"only unknown", {{3, 999}}, {{0}}, {.board = {{2, kBuckler}, {3, kBuckler}, {4, kBuckler}}, .bag = {999}}},
        {"only a bag", {{2, 0}}, {{0}, {kPoker}}, {.board = {{2, kPoker}}}},
        {"no army", {{2, 0}}, {{}}, {.board = {{2, kBuckler}, {3, kBuckler}, {4, kBuckler}}}},
    };
    for (const Case& given : cases) {
        cspb::SyncData record = SavedGame{}.Record();
        record.Formation = given.board;
        record.FormationBag = given.bag;
        EXPECT_THAT(Game::Data::RepairRecord(record), testing::Contains("Formation")) << given.what;
        EXPECT_EQ(record, given.expected.Record()) << given.what;
        EXPECT_THAT(Game::Data::RepairRecord(record), testing::IsEmpty()) << given.what;
    }
}

TEST_F(SaveRepairTest, ArmiesBeyondTheSizeOfTheBagAreKept) {
    LoadShippedBundles();
    cspb::SyncData record = SavedGame{.board = {{2, kPan}}, .bag = std::vector(49, kPoker)}.Record();
    record.FormationBag[5] = {999};
    // In contrast to the "long bag" row, the first 49 entries are occupied, and the three entries
    // behind them stay where they are.
    for (const int armyId : {kBuckler, 998, kPan}) record.FormationBag.push_back({armyId});
    EXPECT_THAT(Game::Data::RepairRecord(record), testing::IsEmpty());
}

TEST_F(SaveRepairTest, ADamagedRecordIsRepairedAndItsOriginalTextIsStored) {
    // The extreme numbers still fit into 32 and 64 bits, so the text is readable and reaches the
    // repair instead of being refused by SaveText::Read.
    const std::string text =
        R"({"GoldResCount":-7,"DiamondResCount":31,"CurrentLevel":-2147483648,"FlashcardCount":2147483647,)"
        R"("FakeWarStartTimeStamp":-9223372036854775808,"LastWatchAdsTimeStamp":9223372036854775807,)"
        R"("WatchAdsCount":-3,"CurTutorialStep":77,"Formation":[{"PosId":900,"ArmyId":101004}]})";
    GamePlayerPrefs::SetString("Game_Server_Data", text);
    Start();
    EXPECT_EQ(GamePlayerPrefs::GetString("Game_Server_Data_Repaired"), text);
    EXPECT_EQ(log.Count("was repaired"), 1);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
    EXPECT_EQ(game.CurrencyData().ResGold(), 0);
    EXPECT_EQ(game.CurrencyData().ResDiamond(), 31);
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 1);
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{2, kPan + 3}}));
}

TEST_F(SaveRepairTest, ArmiesOfUnknownKindsAreNotShownButKept) {
    Start({.board = {{2, kPan}, {3, 999}}, .bag = {998, kPoker}});
    EXPECT_EQ(board.GetFormationCount(), 1);
    EXPECT_EQ(board.GetFormationBagValidIds().size(), 1);
    board.SaveFormation();
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{2, kPan}, {3, 999}}));
    EXPECT_EQ(StoredBag(), (std::vector<int>{998, kPoker}));

    // kPan moves to 3, and the unknown army that was there goes to the end of the bag instead of
    // being lost.
    ASSERT_TRUE(board.ExchangeMatrixByPosId(2, 3));
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{3, kPan}}));
    EXPECT_EQ(StoredBag(), (std::vector<int>{998, kPoker, 999}));
}

TEST(SaveTextSizeTest, RefusesAHugeTextAndTruncatesLongLists) {
    namespace SaveText = Game::Data::SaveText;
    // The JSON is complete and spaces after it are allowed, so only the size of more than 1 MiB
    // can cause the refusal.
    EXPECT_FALSE(SaveText::Read(R"({"CurrentLevel":4})" + std::string(1 << 20, ' ')));
    const cspb::SyncData record{.FormationBag = std::vector<cspb::FormationBagData>(20'000)};
    EXPECT_LT(SaveText::Read(SaveText::Write(record))->value().FormationBag.size(), 1000);
}

}  // namespace
