#include "engine/device/DesktopNotifications.h"

#include <dbus/dbus.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <thread>
#include <variant>

#include "base/Guard.h"
#include "base/Log.h"
#include "base/Owned.h"
#include "base/Utf.h"

namespace {

constexpr char kNotificationService[] = "org.freedesktop.Notifications";
constexpr char kNotificationPath[] = "/org/freedesktop/Notifications";
constexpr char kSenderName[] = "Muster";
constexpr int kBusPatienceMilliseconds = 5000;
constexpr dbus_int32_t kDesktopsOwnDuration = -1;

void CloseBus(DBusConnection* bus) {
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
}

using BusMessage = Owned<DBusMessage, dbus_message_unref>;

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
    // The library ends the process at a text that is not UTF-8.
    const std::string mended = Utf::Mended(text);
    const char* characters = mended.c_str();
    dbus_message_iter_append_basic(&arguments, DBUS_TYPE_STRING, &characters);
}

void AppendEmptyList(DBusMessageIter& arguments, const char* signature) {
    DBusMessageIter list;
    dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, signature, &list);
    dbus_message_iter_close_container(&arguments, &list);
}

}  // namespace

class DesktopNotifications::Courier {
public:
    /// One to show, or the id of one to dismiss.
    using Errand = std::variant<Notice, int>;

    explicit Courier(std::string address) : address_(std::move(address)) {}

    void Post(Errand errand) {
        const std::lock_guard lock(mutex_);
        errands_.push_back(std::move(errand));
        changed_.notify_one();
    }

    void Retire() {
        const std::lock_guard lock(mutex_);
        retired_ = true;
        changed_.notify_one();
    }

    void Run() {
        while (const std::optional<Errand> errand = Next()) {
            try {
                std::visit([this](const auto& subject) { Deliver(subject); }, *errand);
            } catch (...) {
                Log::Warning("The desktop's notification service failed: " + CurrentExceptionMessage());
            }
        }
    }

private:
    std::optional<Errand> Next() {
        std::unique_lock lock(mutex_);
        changed_.wait(lock, [this] { return retired_ || !errands_.empty(); });
        if (errands_.empty()) return std::nullopt;
        Errand errand = std::move(errands_.front());
        errands_.pop_front();
        return errand;
    }

    void Deliver(const Notice& notice) {
        const BusMessage call = NotificationCall("Notify");
        const auto shown = desktopIds_.find(notice.id);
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
        dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &kDesktopsOwnDuration);

        const BusMessage reply = Ask(*call);
        BusError error;
        if (!dbus_message_get_args(reply.get(), &error, DBUS_TYPE_UINT32, &desktopId, DBUS_TYPE_INVALID)) error.Throw();
        desktopIds_[notice.id] = desktopId;
    }

    void Deliver(int dismissedId) {
        const auto shown = desktopIds_.extract(dismissedId);
        if (!shown) return;
        const BusMessage call = NotificationCall("CloseNotification");
        dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &shown.mapped(), DBUS_TYPE_INVALID);
        // The service would answer with an error if the player has closed it already.
        dbus_message_set_no_reply(call.get(), true);
        dbus_connection_send(&Bus(), call.get(), nullptr);
        dbus_connection_flush(&Bus());
    }

    BusMessage Ask(DBusMessage& call) {
        BusError error;
        BusMessage reply(dbus_connection_send_with_reply_and_block(&Bus(), &call, kBusPatienceMilliseconds, &error));
        if (!reply) error.Throw();
        // What the bus has sent besides would pile up.
        while (const BusMessage unasked{dbus_connection_pop_message(bus_.get())}) continue;
        return reply;
    }

    /// Connects at the first use, and again after the bus was lost.
    DBusConnection& Bus() {
        if (bus_ && dbus_connection_get_is_connected(bus_.get())) return *bus_;
        BusError error;
        Owned<DBusConnection, CloseBus> bus(dbus_connection_open_private(address_.c_str(), &error));
        if (!bus || !dbus_bus_register(bus.get(), &error)) error.Throw();
        bus_ = std::move(bus);
        return *bus_;
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Errand> errands_;
    bool retired_ = false;

    // For the courier's thread alone.
    const std::string address_;
    Owned<DBusConnection, CloseBus> bus_;
    std::map<int, dbus_uint32_t> desktopIds_;
};

std::unique_ptr<DesktopNotifications> DesktopNotifications::OnSessionBus() {
    const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS");
    return address && *address ? std::make_unique<DesktopNotifications>(address) : nullptr;
}

DesktopNotifications::DesktopNotifications(std::string busAddress)
    : courier_(std::make_shared<Courier>(std::move(busAddress))) {
    std::thread([courier = courier_] { Guard([&] { courier->Run(); }); }).detach();
}

DesktopNotifications::~DesktopNotifications() { courier_->Retire(); }

void DesktopNotifications::Show(Notice notice) { courier_->Post(std::move(notice)); }
void DesktopNotifications::Dismiss(int id) { courier_->Post(id); }
