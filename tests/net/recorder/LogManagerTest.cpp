/*
 * Checks the recorder that writes the log to a file per day and sends it to viewers over TCP. Most
 * tests run it inside the test process: the fixture sets the configuration, `Initialize` opens the
 * file and the port, and a quit or `Release` closes both. `LogViewer` is a real client that
 * collects what the port sends. The last test starts the whole program instead and compares its
 * output, its file and a viewer's records.
 */
#include "net/recorder/LogManager.h"

#include <csignal>
#include <thread>

#include "base/Format.h"
#include "base/Strings.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "net/recorder/LogActor.h"
#include "net/socket/DeveloperListenAddress.h"
#include "net/socket/SocketHandle.h"
#include "net/tcp/TCPClient.h"
#include "tests/support/EngineTest.h"
#include "tests/support/OwnLoopback.h"
#include "tests/support/RecordingHandler.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"

namespace {

using Logger::LogActor;
using Logger::LogManager;
using testing::ElementsAre;
using testing::HasSubstr;

// The simulated clock starts on this day, which the expected lines below repeat.
constexpr char kFileOfTheDay[] = "log/log_20260101.txt";

Json RecorderConfiguration() {
    // The recorder gets the whole key pair, while viewers connect with the public key that belongs
    // to it.
    return Json::Members{{"developer_listen_address", OwnLoopback().ToString()},
                         {"default_rsa_key", TestKeys().xmlKeys}};
}

/// Removes the times. They may differ, because each listener of the log reads the clock itself.
std::vector<std::string> LinesWithoutTimes(std::string_view log) {
    std::vector<std::string> lines;
    for (const std::string_view line : Strings::Split(log, '\n')) {
        // Keeps the part from the level on, so "<time> [Log]: x" becomes " [Log]: x". Lines
        // without a level, such as blank lines and stack traces, are dropped.
        if (const size_t level = line.find(" ["); level != line.npos) lines.emplace_back(line.substr(level));
    }
    return lines;
}

// Connects in the constructor and waits for the key exchange, so a test can log right after
// creating it and expect the record to arrive.
struct LogViewer {
    LogViewer() {
        client->Connect(OwnLoopback().ToString(), LogManager::DefaultLogPort, TestKeys().xmlPublicKey);
        handler->WaitForCall("Connected");
    }

    /// Returns the records until the server closes, without those about the viewer's own connection.
    std::vector<std::string> AllRecords() const {
        // Blocks until the server closes the connection, so the recorder has to be released or the
        // program ended first.
        handler->WaitForCall("Close");
        std::vector<std::string> records;
        for (const Bytes& record : handler->Messages()) {
            if (!Strings::Contains(AsText(record), "]: Net")) records.emplace_back(AsText(record));
        }
        return records;
    }

    // Declared before `client`, whose initializer uses it.
    std::shared_ptr<RecordingHandler> handler = std::make_shared<RecordingHandler>();
    std::unique_ptr<Net::Tcp::Client::TCPClient> client = Net::Tcp::Client::TCPClient::Create(handler);
};

class LogManagerTest : public EngineTest {
protected:
    LogManagerTest() { EXPECT_TRUE(BuildConfig::Set(RecorderConfiguration())); }
    // Also runs after a failed assertion, so the next test finds the port and the file closed.
    ~LogManagerTest() override { LogManager::Release(); }
};

TEST_F(LogManagerTest, WritesAndSendsTheSameRecordsUntilTheQuit) {
    // Existing text has to survive, because a second run on the same day continues the file.
    persistentFolder.Write(kFileOfTheDay, "an earlier run\n");
    LogManager::Initialize();
    // A second call has no effect. If it added another listener, each record below would appear
    // twice.
    LogManager::Initialize();
    EXPECT_EQ(LogManager::Port(), 21001);
    const LogViewer viewer;

    // Moves past midnight, to 00:00:03,042 of the next day. The records still go into the file
    // chosen at the start, and only the next `Initialize` opens one for the new day.
    clock.Advance(24 * 3600 + 3.042);
    Log::Warning("careful");
    // The record comes from another thread. Joining it before the next call fixes the order of the
    // three records.
    std::jthread([] { Log::Write({"broken", "Here()\n", LogLevel::Exception}); }).join();
    Log::Write({"expected", "", LogLevel::Assert});
    Application::Quitting().Invoke();
    Log::Info("too late");

    const std::string warning = "2026-01-02 00:00:03,042 [Warning]: careful\n";
    const std::string exception = "2026-01-02 00:00:03,042 [Exception]: broken\nHere()\n";
    const std::string assertion = "2026-01-02 00:00:03,042 [Assert]: expected\n";
    // Viewers get a letter for the level before each record: an exception is sent as E, but an
    // assertion as I. The file has no letter and ends each record with an additional line break
    // instead.
    EXPECT_THAT(viewer.AllRecords(), ElementsAre("W," + warning, "E," + exception, "I," + assertion));
    EXPECT_THAT(persistentFolder.Read(kFileOfTheDay),
                testing::AllOf(testing::StartsWith("an earlier run\n"),
                               testing::EndsWith(warning + '\n' + exception + '\n' + assertion + '\n')));
    EXPECT_EQ(LogManager::Port(), 0);

    LogManager::Initialize();
    EXPECT_EQ(LogManager::Port(), 21001);
    EXPECT_TRUE(std::filesystem::exists(persistentFolder / "log/log_20260102.txt"));
}

TEST_F(LogManagerTest, KeepsTheOrderAndWritesAllRecordsBeforeTheRelease) {
    LogManager::Initialize();
    // Drops the records of the start, so that the recorded texts are only those of the writers.
    log.Clear();
    {
        // The block ends by joining the threads, so all 6000 lines have been logged before the
        // release.
        std::vector<std::jthread> writers;
        for (int writer = 0; writer < 3; ++writer) {
            writers.emplace_back([writer] {
                for (int line = 0; line < 2000; ++line) Log::Info(Format("{0} of {1}", line, writer));
            });
        }
    }
    LogManager::Release();

    std::string expected;
    // The threads race, so their order can't be predicted. The order heard by the test's own
    // listener is the reference that the file has to match. The clock stands still, which makes
    // all times equal.
    for (const std::string& text : log.Texts(LogLevel::Log))
        expected += "2026-01-01 00:00:00,000 [Log]: " + text + "\n\n";
    EXPECT_TRUE(persistentFolder.Read(kFileOfTheDay).ends_with(expected));
}

TEST_F(LogManagerTest, KeepsTheTextsOfViewersUpToTheLimits) {
    LogManager::Initialize();
    const auto keptOf = [this](int count, const std::string& text) {
        // A refusal recorded in an earlier round would end the wait below too soon.
        log.Clear();
        const LogViewer viewer;
        for (int sent = 0; sent < count; ++sent) viewer.handler->Connection()->Send(AsBytes(text));
        // The texts arrive in the background. The refusal of the last one shows that the earlier
        // ones have been handled.
        EXPECT_TRUE(WaitUntil([this] { return log.Contains("Ignoring further text"); }));
        std::vector<std::string> commands;
        // Reading also takes the texts out: the second round gets only its own two, not the many
        // of the first.
        LogManager::ReadCommands(commands);
        return commands;
    };
    // One text more than the limit is sent. The byte FF is invalid in UTF-8 and arrives as the
    // replacement character.
    EXPECT_THAT(keptOf(LogActor::kMaxUnreadTexts + 1, "go\xFF"),
                testing::AllOf(testing::SizeIs(LogActor::kMaxUnreadTexts), testing::Each("go\uFFFD")));
    // Two texts of half the limit fit, and the third is refused although the limit on their number
    // is far from reached.
    EXPECT_EQ(keptOf(3, std::string(LogActor::kMaxUnreadBytes / 2, 'x')).size(), 2u);
}

TEST_F(LogManagerTest, WritesTheFileWithoutAPort) {
    // Occupies the port so that the recorder can't bind it. The file is still written and contains
    // the error itself.
    Net::SocketHandle squatter(Net::AddressFamily::IPv4);
    squatter.Listen({OwnLoopback(), LogManager::DefaultLogPort}, 1);
    LogManager::Initialize();
    EXPECT_EQ(LogManager::Port(), 0);
    LogManager::Release();
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("The log port stays closed: Binding a socket")));
    EXPECT_THAT(persistentFolder.Read(kFileOfTheDay), HasSubstr("[Exception]: The log port stays closed"));
}

TEST_F(LogManagerTest, SendsToViewersWithoutAFile) {
    // A file with the folder's name keeps the folder from being created. The recorder reports this
    // once and goes on serving viewers.
    persistentFolder.Write("log", "a file in the folder's place");
    LogManager::Initialize();
    const LogViewer viewer;
    Log::Info("still heard");
    LogManager::Release();
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("/log")));
    EXPECT_THAT(viewer.AllRecords(), ElementsAre(HasSubstr("still heard")));
}

TEST_F(LogManagerTest, ListensOnlyOnTheLoopbackAddressByDefault) {
    // An invalid address is refused as a whole. Without any settings the address falls back to
    // loopback and the recorder counts as not configured.
    EXPECT_FALSE(BuildConfig::Set(Json::Members{{"developer_listen_address", "everywhere"}}));
    ASSERT_TRUE(BuildConfig::Set(Json::Members{}));
    EXPECT_EQ(Net::DeveloperListenAddress(), Net::IPAddress::Loopback());
    EXPECT_FALSE(LogManager::IsConfigured());
}

TEST(LogRecorderOfTheProgram, RecordsFromTheStartToTheEnd) {
    const TemporaryFolder folder;
    Json configuration = RecorderConfiguration();
    configuration.Set("log_recorder", true);
    configuration.Set("boot", "demo");
    configuration.Set("isNoNet", true);
    configuration.Set("isEntrance", false);
    RunningProgram program(folder, {"--config", folder.Write("config.json", configuration.ToString())});
    ASSERT_TRUE(program.AwaitLog(" started\n")) << program.Log();
    // The viewer has to be connected before the signal, because the port closes when the program
    // ends.
    const LogViewer viewer;
    program.Signal(SIGTERM);
    ASSERT_EQ(program.Status(), 0);

    // The program uses the real date, so the name of its file isn't known here, and the folder's
    // first entry is taken.
    const std::filesystem::path file = *std::filesystem::directory_iterator(folder / "save/log");
    EXPECT_EQ(LinesWithoutTimes(folder.Read(file)), LinesWithoutTimes(program.Log()));
    // Skips the level's letter and the comma, which only viewers get.
    for (const std::string& record : viewer.AllRecords()) EXPECT_THAT(folder.Read(file), HasSubstr(record.substr(2)));
}

}  // namespace
