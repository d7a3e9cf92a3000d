// Reads a text as the device's save record, then sets up the game, draws a card, merges armies, wins a battle and
// saves.

#include "base/Log.h"
#include "engine/loop/Application.h"
#include "engine/storage/Folders.h"
#include "game/GamePlay.h"
#include "game/idle/FakeWarManage.h"
#include "game/progress/Victory.h"
#include "game/save/GameData.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveRepair.h"
#include "game/shop/AdvertReward.h"
#include "game/shop/Purchases.h"

namespace {

namespace Data = Game::Data;
using Game::Sprite::FakeWar::FakeWarManage;

// Aborting ends the process, which the fuzzer reports as a crash together with the input.
void Require(bool holds) {
    if (!holds) std::abort();
}

// Runs frames until fakeWarReward exists, because PlayALittle dereferences it. The listener is
// added last, so exceptions logged while booting do not abort, but later ones do.
bool BootTheGame() {
    Folders::SetPersistent(std::filesystem::temp_directory_path() / "muster-fuzz");
    Require(static_cast<bool>(Application::Start("Boot")));
    while (!FakeWarManage::I().fakeWarReward) Application::RunFrame();
    Log::AddListener([](const LogMessage& message) { Require(message.level != LogLevel::Exception); });
    return true;
}

void PlayALittle(Data::FormationGameData& board) {
    Data::Purchases::Buy(Data::Purchases::Pack::Gold);
    Data::Purchases::Buy(Data::Purchases::Pack::Diamond);
    Data::AdvertReward::Grant();
    FakeWarManage::I().fakeWarReward->GetReward();
    // Tries to merge each cell into the next one: 0 into 1, then 1 into 2, up to the last cell.
    for (int posId = 1; posId < Data::FormationGameData::kCellCount; ++posId) board.SynthesisMatrix(posId - 1, posId);
    board.MergeAllBagFormation();
    Data::Victory::GrantRewards();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    [[maybe_unused]] static const bool booted = BootTheGame();
    Data::GameData& game = Data::GameData::I();
    // The old game is torn down before the record is replaced. Init must follow the write and
    // precede SetUp, so that the game is built from the new record.
    Game::GamePlay::TearDown();
    Data::LocalCopy::Write(std::nullopt, {reinterpret_cast<const char*>(data), size});
    game.ServerData().Init();
    Game::GamePlay::SetUp();
    Require(game.FormationData().GetFormationCount() > 0);

    PlayALittle(game.FormationData());
    Application::RunFrame();
    cspb::SyncData saved = game.ServerData().GetLocalData();
    // The win in PlayALittle must have raised the level above 1. An empty result of RepairRecord
    // means that the game saved a record which needs no repair, whatever the input was.
    Require(saved.CurrentLevel > 1 && Data::RepairRecord(saved).empty());
    return 0;
}
