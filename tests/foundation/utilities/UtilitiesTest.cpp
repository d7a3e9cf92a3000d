/*
 * Tests small independent helpers: cloning, names, lists and maps in SCommon, bit shifts, a
 * dictionary with two keys and an object pool. The SCommon tests use the engine fixture because
 * they build scene objects, while the others need no engine.
 */
#include "foundation/utilities/Bit.h"
#include "foundation/utilities/MultiKeyDictionary.h"
#include "foundation/utilities/ObjectPool.h"
#include "foundation/utilities/SCommon.h"
#include "tests/support/EngineTest.h"

namespace {

namespace SCommon = Qelt::SCommon;
using testing::ElementsAre;
using testing::Pair;
using SCommonTest = EngineTest;

struct Shiny {};
struct Coin {};
// Constructing this object registers the mark, which happens before the tests run because it is a
// global. GetAllAttributedTypes finds Coin through it.
const SCommon::AttributeMark<Shiny> kCoinIsShiny(typeid(Coin));

TEST_F(SCommonTest, ACloneIsActiveAndHasThePositionOfTheOriginal) {
    const auto board = Build(R"({"name": "Board", "position": [1, 0, 0], "rotation": [0, 90, 0],
                                 "children": [{"name": "Piece", "position": [0, 0, 2], "active": false}]})");
    const auto clone = SCommon::CloneGameObject(board->Find("Piece"), false);
    EXPECT_TRUE(clone->ActiveInHierarchy());
    EXPECT_EQ(clone->Parent(), board);
    // The board's turn of 90 degrees about the y axis maps the local (0, 0, 2) to (2, 0, 0), and
    // the board itself is at x = 1.
    EXPECT_EQ(clone->Position(), (Vector3{3, 0, 0}));
    EXPECT_FALSE(SCommon::CloneGameObject(nullptr));
}

TEST_F(SCommonTest, CreatesUniqueNamesPrintsListsAndMergesMaps) {
    EXPECT_EQ(SCommon::GetUniqueName("a"), "a1001");
    // All names share one counter, so the number rises although the prefix is new. The values hold
    // only if nothing has taken a name before.
    EXPECT_EQ(SCommon::GetUniqueName("b"), "b1002");
    EXPECT_EQ(SCommon::ListToString(std::vector<int>{}), "[]");
    EXPECT_EQ(SCommon::ListToString(std::vector<std::optional<int>>{1, std::nullopt, 3}), "[1, , 3]");
    EXPECT_THAT(SCommon::GetAllAttributedTypes<Shiny>(), ElementsAre(std::type_index(typeid(Coin))));

    OrderedMap<int, char> kept, added;
    for (const int key : {1, 2}) kept[key] = 'k';
    for (const int key : {2, 3}) added[key] = 'a';
    SCommon::TableMerge(kept, added);
    // Key 2 is in both maps, and the added value replaces the kept one.
    EXPECT_THAT(std::vector(kept.begin(), kept.end()), ElementsAre(Pair(1, 'k'), Pair(2, 'a'), Pair(3, 'a')));
}

TEST(Bit, ShiftsCountModulo32) {
    EXPECT_EQ(Bit::LeftShift(1, 33), 2);
    // -1 modulo 32 is 31, which moves the bit into the sign.
    EXPECT_EQ(Bit::LeftShift(1, -1), INT32_MIN);
    EXPECT_EQ(Bit::RightShift(-8, 1), -4);
}

TEST(MultiKeyDictionary, ContainsKeyCreatesNothing) {
    MultiKeyDictionary<int, int, int> map;
    EXPECT_FALSE(map.ContainsKey(1, 2));
    // A lookup through operator[] would have left an empty inner map under key 1.
    EXPECT_TRUE(map.IsEmpty());
    map[1][2] = 3;
    EXPECT_TRUE(map.ContainsKey(1, 2));
}

TEST(ObjectPool, ReturnsTheLatestObjectFirst) {
    ObjectPool<std::unique_ptr<int>> pool(4);
    for (const int number : {1, 2}) pool.Release(std::make_unique<int>(number));
    EXPECT_EQ(*pool.Get(), 2);
    EXPECT_EQ(*pool.Get(), 1);
    // An empty pool returns an empty pointer and does not create an object.
    EXPECT_FALSE(pool.Get());
}

}  // namespace
