/*
 * Plays 300 random histories of one account on two or three simulated devices, against a server
 * that loses, delays, repeats or garbles its answers. Each step switches to a device, puts that
 * device's settings into the shared GamePlayerPrefs, picks a fault and an action, and then settles
 * the link so that the answers reach the device that asked. A step may not lower the progress of
 * the device's record unless the program was killed. At the end the faults stop, and after two
 * rounds of syncing the server and the devices must agree on the furthest record that was left.
 */
#include <array>
#include <chrono>
#include <mutex>
#include <random>
#include <thread>

#include "app/login/LPlayer.h"
#include "core/MainConfig.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/save/Progress.h"
#include "game/save/SaveText.h"
#include "game/save/ServerGameData.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetMgr.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/game/SavedGame.h"
#include "tests/support/game_server/LinkTest.h"
#include "tests/support/game_server/SettleLink.h"

using namespace cspb;
using namespace Game::Data;

namespace {

constexpr int kHistories = 300;
constexpr int kStepsOfHistory = 40;
constexpr int64_t kPlayer = 2001;
// Restore removes all settings before it writes a device's own, so a setting that is not listed
// here is lost at a switch. Three of the names contain kPlayer's number and must change with it.
constexpr const char* kSettings[] = {"Game_Server_Data",      "Game_Server_Data_Owner",
                                     "Game_Server_Data_0",    "Game_Server_Data_OnServer_2001",
                                     "Game_Server_Data_2001", "Game_Server_Data_Replaced_2001"};

// Count is not a fault but the number of faults. Step uses it as the bound of its draw, so it must
// stay last.
enum class Fault { None, RequestLost, AnswerLost, AnswerLate, AnswerRepeated, Unreadable, Empty, Older, Count };

/// Stores the account's record, and answers with the fault that was set last.
class FaultyServer {
public:
    FaultyServer() {
        server.On<SyncDataReq>([this](GameSession& client, const auto& request) { Serve(client, request); });
    }

    void SetFault(Fault fault) {
        const std::lock_guard lock(mutex_);
        fault_ = fault;
    }
    void RestoreBackup(size_t random) {
        const std::lock_guard lock(mutex_);
        versions_.push_back(versions_[random % versions_.size()]);
    }
    std::string Stored() {
        const std::lock_guard lock(mutex_);
        return versions_.back();
    }
    std::vector<SyncDataAck> TakeLateAnswers() {
        const std::lock_guard lock(mutex_);
        return std::exchange(late_, {});
    }

    TestGameServer server;

private:
    // The order of the checks decides what the server knows. A lost request returns before the
    // record is stored, while a lost or late answer leaves a pushed record stored without the
    // device knowing it. Reads and pushes are both answered with the latest version.
    void Serve(GameSession& client, const SyncDataReq& request) {
        const std::lock_guard lock(mutex_);
        if (fault_ == Fault::RequestLost) return;
        if (!request.isRead) versions_.push_back(request.data);
        SyncDataAck answer{.data = versions_.back()};
        if (fault_ == Fault::Unreadable) answer.data = "<html>";
        if (fault_ == Fault::Empty) answer.data = "{}";
        if (fault_ == Fault::Older) answer.data = versions_[versions_.size() / 2];
        if (fault_ == Fault::AnswerLost) return;
        if (fault_ == Fault::AnswerLate) return late_.push_back(answer);
        client.Send(answer);
        if (fault_ == Fault::AnswerRepeated) client.Send(answer);
    }

    std::mutex mutex_;
    Fault fault_ = Fault::None;
    // Begins with an empty record and only grows, so back() and the modulo in RestoreBackup always
    // find an element. The last element is the current record.
    std::vector<std::string> versions_ = {"{}"};
    std::vector<SyncDataAck> late_;
};

/// One player on several devices. All are open at the same time, but only one of them acts.
class RecordHistoriesTest : public LinkTest {
protected:
    using Settings = std::map<std::string, std::string>;

    struct Device {
        /// The settings of the running program, and the settings on the disk, with which it restarts after it was
        /// killed.
        Settings memory;
        Settings disk;
        ServerGameData save;
        bool isDiskFull = false;
        /// The number of the link on which the device is logged in.
        int link = 0;
        // Step picks from these without removing them, so one late answer can arrive several
        // times, even after newer ones.
        std::vector<SyncDataAck> lateAnswers;
    };

    RecordHistoriesTest() {
        LoadShippedBundles();
        Build(R"({"components": {"MainConfig": {"developerModel": false}}})");
        Logic::LPlayer::I().PlayerID = kPlayer;
    }

    // The engine gives the same numbers for the same seed on every platform, so the number of a
    // history is enough to repeat its draws. The bound must not be zero.
    size_t Random(size_t below) { return random_() % below; }

    void Play(int history) {
        random_.seed(history);
        FaultyServer faulty;
        server_ = &faulty;
        Connect();
        count_ = 2 + Random(2);
        for (size_t number = 0; number < count_; ++number) {
            Device& device = devices_[number];
            device.memory = {};
            device.isDiskFull = false;
            device.link = 0;
            device.lateAnswers.clear();
            // Without a current device, SwitchTo can't return early and restores the empty memory,
            // which clears the settings of the previous history. Link 0 keeps it from logging in
            // before the offline play.
            device_ = nullptr;
            SwitchTo(device);
            if (Random(3) == 0) PlayOffline();
            Start();
        }
        for (int step = 0; step < kStepsOfHistory; ++step) {
            SwitchTo(devices_[Random(count_)]);
            const std::optional<SyncData> before = device_->save.GetSyncData();
            const bool lostData = Step();
            if (lostData || !before) continue;
            ASSERT_TRUE(device_->save.GetSyncData()) << "step " << step;
            ASSERT_TRUE(CompareProgress(*device_->save.GetSyncData(), *before) >= 0) << "step " << step;
        }
        ExpectEverybodyToEndWithTheFurthestRecord();
    }

    void ExpectEverybodyToEndWithTheFurthestRecord() {
        server_->SetFault(Fault::None);
        // A restored backup may have put an older record on the server, so a device can be ahead
        // of it.
        SyncData furthest = SaveText::Read(server_->Stored())->value_or(SyncData());
        for (size_t number = 0; number < count_; ++number) {
            const SyncData own = devices_[number].save.GetSyncData().value_or(SyncData());
            if (CompareProgress(own, furthest) > 0) furthest = own;
        }
        // One round isn't enough: if device 0 syncs before device 1 pushes the furthest record,
        // device 0 receives it only in the second round.
        for (int round = 0; round < 2; ++round) {
            for (size_t number = 0; number < count_; ++number) {
                SwitchTo(devices_[number]);
                device_->save.SyncToServer();
                Settle();
            }
        }
        EXPECT_TRUE(CompareProgress(SaveText::Read(server_->Stored())->value_or(SyncData()), furthest) == 0);
        for (size_t number = 0; number < count_; ++number) {
            EXPECT_TRUE(CompareProgress(devices_[number].save.GetSyncData().value(), furthest) == 0) << number;
        }
    }

    /// Returns true if the program was killed and lost its unsaved changes.
    bool Step() {
        ServerGameData& save = device_->save;
        bool wasKilled = false;
        // Half of the steps get no fault from the first draw, and the second draw can pick None as
        // well, so about 9 of 16 steps run without one.
        server_->SetFault(Random(2) ? Fault::None : static_cast<Fault>(Random(static_cast<size_t>(Fault::Count))));
        switch (Random(11)) {
            case 0: save.UpdateCurrentLevelData(std::max(save.GetCurrentLevel(), 1) + 1); break;
            case 1: DrawOrMerge(); break;
            case 2: save.UpdateData(0, Random(1000)); break;
            case 3: save.PushBeforeLeaving(); break;
            case 4: server_->RestoreBackup(Random(1000)); break;
            case 5:
                if (!device_->lateAnswers.empty())
                    save.OnSyncDataAck(device_->lateAnswers[Random(device_->lateAnswers.size())]);
                break;
            case 6: device_->isDiskFull = !device_->isDiskFull; break;
            case 7:
                // A killed program restarts from the disk, which lacks the changes made while
                // isDiskFull was set. Play therefore skips its comparison for this step.
                Restore(device_->disk);
                Start();
                wasKilled = true;
                break;
            case 8:
                server_->server.Client().Cut();
                EXPECT_TRUE(RunUntil([] { return !GameServer::IsConnected(); }));
                Connect();
                Start();
                break;
            default: save.SyncToServer();
        }
        Settle();
        return wasKilled;
    }

    void SaveSettings() {
        for (const char* key : kSettings) device_->memory[key] = GamePlayerPrefs::GetString(key);
        if (!device_->isDiskFull) device_->disk = device_->memory;
    }

    static void Restore(const Settings& settings) {
        GamePlayerPrefs::RemoveALlData();
        for (const auto& [key, value] : settings) {
            if (!value.empty()) GamePlayerPrefs::SetString(key, value);
        }
    }

    void DrawOrMerge() {
        std::vector<FormationBagData> bag = device_->save.GetFormationBag();
        bag.resize(49);
        const auto slot = bag.begin() + Random(4);
        if (bag[0].ArmyId != 0 && bag[0].ArmyId == bag[1].ArmyId) {
            // Two equal armies in the first two slots merge: kPan and kPan become kPan + 1 and an
            // empty slot.
            ++bag[0].ArmyId;
            bag[1].ArmyId = 0;
        } else if (slot->ArmyId == 0) {
            slot->ArmyId = kPan;
        }
        device_->save.UpdateFormationBagData(bag);
    }

    void PlayOffline() {
        MainConfig::I->isNoNet = true;
        device_->save.Init();
        for (int level = Random(5); level > 0; --level) device_->save.UpdateCurrentLevelData(level + 1);
        MainConfig::I->isNoNet = false;
    }

    void SwitchTo(Device& device) {
        if (&device == device_) return;
        device_ = &device;
        Restore(device.memory);
        // Another device has reconnected since this one logged in, so its login belongs to a
        // closed link and must be repeated. Link 0 means that it has not logged in yet.
        if (device.link != 0 && device.link != link_) Start();
    }

    void Connect() {
        ASSERT_TRUE(ConnectTo(server_->server.Port()));
        ++link_;
    }

    /// Starts the program on the current device and logs in.
    void Start() {
        device_->link = link_;
        device_->save.Init();
        // The handler looks up device_ when an answer arrives, so Settle must run before the next
        // switch. Otherwise the answer would go to the wrong device.
        MessageMgr::RegisterMsg<SyncDataAck>("SyncData",
                                             [this](const SyncDataAck& ack) { device_->save.OnSyncDataAck(ack); });
        Settle();
    }

    /// Waits for two round trips, because the answer to a read may lead to a push.
    void Settle() {
        const auto pump = [](const std::function<bool()>& condition) {
            const auto begin = std::chrono::steady_clock::now();
            while (!condition()) {
                if (std::chrono::steady_clock::now() - begin > std::chrono::seconds(30)) return false;
                Qelt::NetMgr::FixedUpdate();
                std::this_thread::sleep_for(std::chrono::microseconds(50));
            }
            return true;
        };
        for (int trips = 0; trips < 2; ++trips) EXPECT_TRUE(SettleLink(server_->server, pump));
        for (const SyncDataAck& answer : server_->TakeLateAnswers()) device_->lateAnswers.push_back(answer);
        // Comes last because the answers above may have changed the settings, and SwitchTo relies
        // on this copy.
        SaveSettings();
    }

    std::mt19937 random_;
    FaultyServer* server_ = nullptr;
    std::array<Device, 3> devices_;
    size_t count_ = 0;
    Device* device_ = nullptr;
    int link_ = 0;
};

TEST_F(RecordHistoriesTest, NoDeviceLosesProgressAndAllGetTheRecordWithTheMostProgress) {
    for (int history = 0; history < kHistories && !HasFailure(); ++history) {
        SCOPED_TRACE(history);
        Play(history);
    }
}

}  // namespace
