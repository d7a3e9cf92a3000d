/*
 * Sends notification requests over a private D-Bus connection. The public `Show` and `Dismiss`
 * wrap their work in a function that `Call` queues on `thread_`, where `Service` connects if
 * necessary, sends the message and keeps track of the ids. `Service` needs no lock, because after
 * its construction only the queued functions use it. A failed request is logged and not repeated,
 * but the next one connects again if the connection is lost.
 */
#include "engine/device/DesktopNotifications.h"

#include <dbus/dbus.h>

#include <map>

#include "base/Guard.h"
#include "base/Log.h"
#include "base/Owned.h"
#include "base/Utf.h"

namespace {

constexpr char kNotificationService[] = "org.freedesktop.Notifications";
constexpr char kNotificationPath[] = "/org/freedesktop/Notifications";
constexpr char kSenderName[] = "Muster";
constexpr int kReplyTimeoutMilliseconds = 5000;
// In the notification protocol, -1 leaves the display time to the service.
constexpr dbus_int32_t kDefaultDuration = -1;

// libdbus requires that a private connection is closed before its last reference is released.
void CloseBus(DBusConnection* bus) {
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
}

using BusMessage = Owned<DBusMessage, dbus_message_unref>;

// Frees the error on every path, including when `Throw` leaves the scope. A copy would free the
// same message twice.
struct BusError : DBusError {
    BusError() { dbus_error_init(this); }
    BusError(const BusError&) = delete;
    ~BusError() { dbus_error_free(this); }

    [[noreturn]] void Throw() const { throw std::runtime_error(message ? message : "out of memory"); }
};

BusMessage NotificationCall(const char* method) {
    BusMessage call(
        dbus_message_new_method_call(kNotificationService, kNotificationPath, kNotificationService, method));
    if (!call) throw std::bad_alloc();
    return call;
}

void AppendText(DBusMessageIter& arguments, std::string_view text) {
    // libdbus aborts the process if a text is not valid UTF-8.
    const std::string mended = Utf::ReplaceMalformed(text);
    // libdbus takes the address of the pointer, not the pointer itself. It copies the text, so
    // `mended` may end with this function.
    const char* characters = mended.c_str();
    dbus_message_iter_append_basic(&arguments, DBUS_TYPE_STRING, &characters);
}

// The method's signature fixes the position of each argument, so an empty list must be sent and
// cannot be left out.
void AppendEmptyList(DBusMessageIter& arguments, const char* signature) {
    DBusMessageIter list;
    dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, signature, &list);
    dbus_message_iter_close_container(&arguments, &list);
}

}  // namespace

/// The connection to the desktop's notification service. `Show` and `Dismiss` are called on `thread_`.
class DesktopNotifications::Service {
public:
    explicit Service(std::string address) : address_(std::move(address)) {}

    void Show(const Notice& notice) {
        const BusMessage call = NotificationCall("Notify");
        const auto shown = desktopIds_.find(notice.id);
        // 0 asks for a new notification, another number replaces that one. If notice 7 is first
        // sent with 0 and the service answers 42, the next `Show` of notice 7 sends 42.
        dbus_uint32_t desktopId = shown == desktopIds_.end() ? 0 : shown->second;
        DBusMessageIter arguments;
        dbus_message_iter_init_append(call.get(), &arguments);
        AppendText(arguments, kSenderName);
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_UINT32, &desktopId);
        AppendText(arguments, notice.icon);
        AppendText(arguments, notice.title);
        AppendText(arguments, notice.body);
        AppendEmptyList(arguments, "s");     // No actions.
        AppendEmptyList(arguments, "{sv}");  // No hints.
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &kDefaultDuration);

        const BusMessage reply = Send(*call);
        BusError error;
        if (!dbus_message_get_args(reply.get(), &error, DBUS_TYPE_UINT32, &desktopId, DBUS_TYPE_INVALID)) error.Throw();
        // Reached only after a valid reply. If the request fails, the earlier number stays in the
        // map.
        desktopIds_[notice.id] = desktopId;
    }

    void Dismiss(int id) {
        // Removes the entry before anything is sent. A second `Dismiss` then does nothing, and a
        // later `Show` with this id starts with 0 again.
        const auto shown = desktopIds_.extract(id);
        if (!shown) return;
        const BusMessage call = NotificationCall("CloseNotification");
        dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &shown.mapped(), DBUS_TYPE_INVALID);
        // Request no reply, because the service returns an error if the player has already closed the notification.
        dbus_message_set_no_reply(call.get(), true);
        // This only puts the message into the outgoing queue. The flush writes it to the socket,
        // as no main loop does so here.
        dbus_connection_send(&Bus(), call.get(), nullptr);
        dbus_connection_flush(&Bus());
    }

private:
    BusMessage Send(DBusMessage& call) {
        BusError error;
        // Blocks the worker thread, not the caller of the public methods, for at most 5 seconds.
        BusMessage reply(dbus_connection_send_with_reply_and_block(&Bus(), &call, kReplyTimeoutMilliseconds, &error));
        if (!reply) error.Throw();
        // Discard other messages from the bus, which would otherwise accumulate.
        while (const BusMessage other{dbus_connection_pop_message(bus_.get())}) continue;
        return reply;
    }

    /// Returns the connection. Connects first if there is no open connection.
    DBusConnection& Bus() {
        if (bus_ && dbus_connection_get_is_connected(bus_.get())) return *bus_;
        BusError error;
        // The new connection stays in a local variable until it is registered, so a failed
        // registration closes it again. Registering is a separate step for connections opened by
        // address, and the bus accepts no other messages before it.
        Owned<DBusConnection, CloseBus> bus(dbus_connection_open_private(address_.c_str(), &error));
        if (!bus || !dbus_bus_register(bus.get(), &error)) error.Throw();
        bus_ = std::move(bus);
        return *bus_;
    }

    const std::string address_;
    Owned<DBusConnection, CloseBus> bus_;
    std::map<int, dbus_uint32_t> desktopIds_;
};

std::unique_ptr<DesktopNotifications> DesktopNotifications::OnSessionBus() {
    const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS");
    return address && *address ? std::make_unique<DesktopNotifications>(address) : nullptr;
}

DesktopNotifications::DesktopNotifications(std::string busAddress)
    : service_(std::make_unique<Service>(std::move(busAddress))) {}

// `thread_` is declared after `service_` and is therefore destroyed first, so pending calls still
// find the service alive.
DesktopNotifications::~DesktopNotifications() = default;

void DesktopNotifications::Show(Notice notice) {
    Call([notice = std::move(notice)](Service& service) { service.Show(notice); });
}

void DesktopNotifications::Dismiss(int id) {
    Call([id](Service& service) { service.Dismiss(id); });
}

void DesktopNotifications::Call(std::function<void(Service&)> call) {
    thread_.Add([this, call = std::move(call)] {
        try {
            call(*service_);
        } catch (...) {
            Log::Warning("The desktop's notification service failed: " + CurrentExceptionMessage());
        }
    });
}
