/*
 * Schedules notifications, moves the clock and checks which are shown, replaced or dismissed.
 * Application::SetPaused stands for going to the background and back: what falls due is shown only
 * while paused, and returning dismisses it. The first fixture replaces the service with one that
 * notes each call. The second starts a private D-Bus and answers there as the desktop would, so
 * the real messages are checked too.
 */
#include "app/reminders/PushMgr.h"

#include <dbus/dbus.h>

#include "base/Format.h"
#include "base/Owned.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PushMgrTest : public EngineTest {
protected:
    class NotingService final : public Wn3::NotificationService {
    public:
        // Writes into the fixture's list, because the service itself is handed over to Replace and
        // the test keeps no access to it.
        explicit NotingService(std::vector<std::string>& notes) : notes_(notes) {}
        bool IsAvailable() override { return true; }
        void Show(const Wn3::GameNotification& shown) override {
            if (shown.title == "broken") throw std::runtime_error("broken service");
            notes_.push_back(Format("{0} {1} {2} {3}", shown.id, shown.title, shown.group, shown.largeIcon));
        }
        void Dismiss(int id) override { notes_.push_back(Format("dismiss {0}", id)); }

    private:
        std::vector<std::string>& notes_;
    };

    // Keeps the tests off the desktop of the machine they run on. It runs before any SetUp, so the
    // fixture with its own bus can set its address afterwards.
    PushMgrTest() { unsetenv("DBUS_SESSION_BUS_ADDRESS"); }
    void NoteWhatIsShown() { Wn3::NotificationService::Replace(std::make_unique<NotingService>(notes)); }
    // The time counts from the clock's present value, so 0 is due at the next frame and a later
    // Pass shortens what remains.
    void Schedule(int id, const std::string& title, int64_t inSeconds) {
        push.ScheduleNotification(id, title, "body", DateTime{Time::LocalTicks()}.AddMilliseconds(inSeconds * 1000));
    }
    void Pass(double seconds) {
        // The clock moves first, so the one frame that follows already finds everything due within
        // these seconds.
        clock.Advance(seconds);
        RunFrame();
    }

    Wn3::PushMgr& push = Wn3::PushMgr::I();
    std::vector<std::string> notes;
};

TEST_F(PushMgrTest, NotificationsAreShownOnlyInTheBackgroundAndDismissedOnReturn) {
    NoteWhatIsShown();
    // Dropped because Init has not run: it would be due at 15 seconds, like "away", yet is not
    // among the notes.
    Schedule(9, "before Init", 15);
    push.Init();
    Schedule(1, "in front", 5);
    Schedule(2, "away", 15);
    Schedule(3, "away again", 100);
    // Number 1 falls due at 5 seconds, while the program is in front. It is lost, and going to the
    // background at 10 seconds does not show it late.
    clock.Advance(10);
    Application::SetPaused(true);
    Pass(1);
    EXPECT_THAT(notes, IsEmpty());

    // This reaches 21 seconds, which shows number 2. The return dismisses it but leaves number 3
    // scheduled for the next stay in the background.
    Pass(10);
    Application::SetPaused(false);
    Application::SetPaused(true);
    Pass(100);
    EXPECT_THAT(notes, ElementsAre("2 away Wn3_Channel icon_0", "dismiss 2", "3 away again Wn3_Channel icon_0"));
}

TEST_F(PushMgrTest, TheSameIdReplacesANotificationInTheBackgroundButNotInFront) {
    NoteWhatIsShown();
    push.Init();
    for (const int id : {1, 2}) Schedule(id, "first", 5);
    Schedule(1, "dropped", 5);
    Application::SetPaused(true);
    // In the background the newer one wins, with its own icon and time. The "first" with the same
    // id, still due in 5 seconds, must not follow it.
    push.ScheduleNotification(2, "replacing", "", DateTime{Time::LocalTicks()}, "chest");
    Pass(10);

    EXPECT_THAT(notes, ElementsAre("1 first Wn3_Channel icon_0", "2 replacing Wn3_Channel chest"));
}

TEST_F(PushMgrTest, ANotificationThatCannotBeShownDoesNotAffectTheOthers) {
    NoteWhatIsShown();
    push.Init();
    // The first letters serve as three different ids. "broken" throws while it is being shown,
    // between the two others.
    for (const char* title : {"first", "broken", "last"}) Schedule(static_cast<int>(title[0]), title, 5);
    Application::SetPaused(true);
    Pass(10);
    // A second round would reveal a notification that is shown twice.
    Pass(10);

    EXPECT_THAT(notes, ElementsAre(testing::HasSubstr("first"), testing::HasSubstr("last")));
}

TEST_F(PushMgrTest, CancellingAndSwitchingOffRemoveShownAndScheduledNotifications) {
    NoteWhatIsShown();
    push.Init();
    Application::SetPaused(true);
    // Numbers 1 and 2 are due at once and are on display after the first second. Numbers 3 and 4
    // wait for 30 and 40 seconds.
    for (const int id : {1, 2, 3, 4}) Schedule(id, "", id <= 2 ? 0 : id * 10);
    Pass(1);
    notes.clear();

    push.SetState(true);
    // Number 2 is on display and has to be dismissed, while number 3 only leaves the schedule,
    // without a note.
    for (const int id : {2, 3}) push.CancelNotification(id);
    Pass(35);
    // Switching off dismisses number 1, drops number 4 four seconds before its time and refuses
    // number 5. Switching on again brings none of them back.
    push.SetOpen(false);
    Schedule(5, "while off", 1);
    push.SetOpen(true);
    Pass(100);
    EXPECT_THAT(notes, ElementsAre("dismiss 2", "dismiss 1"));
}

TEST_F(PushMgrTest, WithoutASessionBusOneWarningIsLogged) {
    push.Init();
    Application::SetPaused(true);
    for (const int id : {1, 2}) Schedule(id, "", 0);
    Pass(1);
    EXPECT_EQ(log.Count("DBUS_SESSION_BUS_ADDRESS"), 1);
}

/// Starts a separate D-Bus, on which the test acts as the desktop's notification service.
class DesktopPushTest : public PushMgrTest {
protected:
    // The id the test gives to each shown notification. The program has to send it back in order
    // to replace or close that one.
    static constexpr dbus_uint32_t kDesktopsId = 77;

    void SetUp() override {
        // The daemon prints its address when it is ready, so reading the line also waits for the
        // start.
        const std::string address = daemon.ReadLine();
        setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
        bus.reset(dbus_connection_open(address.c_str(), nullptr));
        // A connection opened by address is not yet a member of the bus. Registering gives it a
        // name, without which it could not own the service's name.
        ASSERT_TRUE(bus && dbus_bus_register(bus.get(), nullptr)) << daemon.Log();
        push.Init();
        Application::SetPaused(true);
    }
    // Kept out of SetUp so that a test can first run without any service on the bus.
    void BecomeTheService() { dbus_bus_request_name(bus.get(), "org.freedesktop.Notifications", 0, nullptr); }

    /// Answers the next call and returns its name and arguments.
    std::string NextCall() {
        Owned<DBusMessage, dbus_message_unref> call;
        // Reads without waiting and runs frames between the attempts, because the program under
        // test sends from this same thread. Signals and other messages that are not calls are
        // thrown away.
        const bool came = RunUntil([&] {
            dbus_connection_read_write(bus.get(), 0);
            call.reset(dbus_connection_pop_message(bus.get()));
            return call && dbus_message_get_type(call.get()) == DBUS_MESSAGE_TYPE_METHOD_CALL;
        });
        if (!came) return "";
        std::string text =
            Format("{0}({1})", dbus_message_get_member(call.get()), dbus_message_get_signature(call.get()));
        DBusMessageIter argument;
        for (bool more = dbus_message_iter_init(call.get(), &argument); more;
             more = dbus_message_iter_next(&argument)) {
            const int type = dbus_message_iter_get_arg_type(&argument);
            // Skips the arrays and the signed number, which appear only in the signature. For
            // Notify this leaves the name, the id to replace, the icon, the title and the body.
            if (type != DBUS_TYPE_STRING && type != DBUS_TYPE_UINT32) continue;
            DBusBasicValue value;
            dbus_message_iter_get_basic(&argument, &value);
            text += " " + (type == DBUS_TYPE_STRING ? std::string(value.str) : std::to_string(value.u32));
        }
        const Owned<DBusMessage, dbus_message_unref> reply(dbus_message_new_method_return(call.get()));
        dbus_message_append_args(reply.get(), DBUS_TYPE_UINT32, &kDesktopsId, DBUS_TYPE_INVALID);
        dbus_connection_send(bus.get(), reply.get(), nullptr);
        // Sending only queues the reply. It has to leave now, since this connection is not served
        // again before the next call is awaited.
        dbus_connection_flush(bus.get());
        return text;
    }

    /// Configured without other services, so that the test never calls a service of this machine.
    ChildProcess daemon{{"dbus-daemon", "--nofork", "--print-address", "--config-file",
                         persistentFolder.Write("bus.conf", Format(R"(<busconfig><listen>unix:dir={0}</listen>
        <policy context="default"><allow own="*"/><allow send_destination="*"/><allow receive_sender="*"/></policy>
        </busconfig>)",
                                                                   persistentFolder.Path().string()))}};
    // Declared after the daemon and therefore released before it, while the bus still runs.
    Owned<DBusConnection, dbus_connection_unref> bus;
};

TEST_F(DesktopPushTest, ShowsReplacesAndClosesWithoutBlockingTheFrames) {
    BecomeTheService();
    // The byte FF is not valid UTF-8, which D-Bus requires of strings, so the title must arrive
    // with U+FFFD in its place.
    Schedule(1, "Chest \xFF", 0);
    Pass(1);
    // Scheduled before the first call is answered, so the program does not know the id yet. It has
    // to wait for the answer, without holding up the frames, to send 77 as the one to replace.
    Schedule(1, "Again", 0);
    Pass(1);
    Application::SetPaused(false);

    EXPECT_EQ(NextCall(), "Notify(susssasa{sv}i) Muster 0 icon_0 Chest \uFFFD body");
    EXPECT_EQ(NextCall(), "Notify(susssasa{sv}i) Muster 77 icon_0 Again body");
    EXPECT_EQ(NextCall(), "CloseNotification(u) 77");
}

TEST_F(DesktopPushTest, WithoutTheServiceLogsAWarningAndTriesAgainLater) {
    Schedule(1, "Lost", 0);
    // Waiting for the warning makes sure that the first attempt has failed before the service
    // appears.
    ASSERT_TRUE(RunUntil([&] { return log.Contains("notification service failed"); }));

    BecomeTheService();
    Schedule(2, "Found", 0);
    // The next call is already "Found", so the lost notification is not sent again, and one
    // failure does not end later attempts.
    EXPECT_THAT(NextCall(), testing::HasSubstr("Found"));
}

}  // namespace
