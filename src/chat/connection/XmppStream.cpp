#include "chat/connection/XmppStream.h"

#include <malloc.h>
#include <strophe.h>

#include <mutex>
#include <utility>

#include "base/Guard.h"
#include "chat/connection/XmppLogin.h"
#include "core/BuildConfig.h"

namespace Qelt::Chat {
namespace {

const ConfigKey<bool> kAllowPlain("chat_allow_plain");

// What a server can make us hold. The library's parser does not always use our allocator, so the reads that complete
// no element are counted too.
constexpr size_t kMaxHeldBytes = 8 << 20;
constexpr size_t kBytesPerRead = 4096;
constexpr size_t kMaxReadsPerElement = kMaxHeldBytes / kBytesPerRead;
constexpr int kMaxStanzaDepth = 64;

/// TLS takes a whole record from the socket and keeps what one read leaves of it.
constexpr int kReadsPerTlsRecord = 16384 / kBytesPerRead;

/// Leaves out what lies deeper than anything that we read.
XmlElement ElementOf(xmpp_stanza_t* stanza, int depth = 1) {
    XmlElement element{.name = xmpp_stanza_get_name(stanza)};
    std::vector<const char*> words(2 * xmpp_stanza_get_attribute_count(stanza));
    words.resize(xmpp_stanza_get_attributes(stanza, words.data(), static_cast<int>(words.size())));
    for (size_t name = 0; name + 1 < words.size(); name += 2)
        element.attributes.emplace_back(words[name], words[name + 1]);

    for (xmpp_stanza_t* child = xmpp_stanza_get_children(stanza); child; child = xmpp_stanza_get_next(child)) {
        if (xmpp_stanza_is_text(child)) {
            element.text += xmpp_stanza_get_text_ptr(child);
        } else if (xmpp_stanza_is_tag(child) && depth < kMaxStanzaDepth) {
            element.children.push_back(ElementOf(child, depth + 1));
        }
    }
    return element;
}

}  // namespace

/// The library's objects, and the functions through which it calls back.
struct XmppStream::Library {
    Library(const XmppAccount& account, Listener& listener) : listener(listener), login(account, kAllowPlain.Get()) {
        ofThisThread = this;
    }

    ~Library() {
        if (connection) xmpp_conn_release(connection);
        if (context) xmpp_ctx_free(context);
        ofThisThread = nullptr;
    }

    void End(std::string reason) {
        if (!endReason) endReason = std::move(reason);
    }

    /// For an end that the library noticed, and may have explained.
    void EndByLibrary(std::string reason) { End(firstError.empty() ? std::move(reason) : firstError); }

    static void* Allocate(size_t size, void* self) { return Reallocate(nullptr, size, self); }

    static void* Reallocate(void* block, size_t size, void* self) {
        auto& library = *static_cast<Library*>(self);
        const size_t before = block ? malloc_usable_size(block) : 0;
        void* grown = realloc(block, std::max<size_t>(size, 1));
        if (grown) library.heldBytes += malloc_usable_size(grown) - before;
        return grown;
    }

    static void Free(void* block, void* self) {
        if (block) static_cast<Library*>(self)->heldBytes -= malloc_usable_size(block);
        free(block);
    }

    /// Its debug lines are the only place where the library shows what travels.
    static void OnLogLine(void* self, xmpp_log_level_t level, const char* /*area*/, const char* text) {
        constexpr std::string_view kRead = "RECV: ";
        constexpr std::string_view kWritten = "SENT: ";
        auto& library = *static_cast<Library*>(self);
        const std::string_view line = text;
        Guard([&] {
            if (line.starts_with(kRead)) {
                library.readsOfElement = 0;
                library.listener.OnRead(line.substr(kRead.size()));
            } else if (line.starts_with(kWritten)) {
                library.listener.OnWritten(line.substr(kWritten.size()));
            } else if (level == XMPP_LEVEL_ERROR && library.firstError.empty()) {
                library.firstError = line;
            }
        });
    }

    static int OnSocket(xmpp_conn_t*, void* descriptor) {
        return Guard([&] { ofThisThread->listener.OnSocket(*static_cast<int*>(descriptor)); }) ? 0 : -1;
    }

    static int OnBadCertificate(const xmpp_tlscert_t*, const char* why) {
        Guard([&] { ofThisThread->firstError = std::string("the server's certificate is not trusted: ") + why; });
        return false;
    }

    static void OnConnectionEvent(xmpp_conn_t* connection, xmpp_conn_event_t event, int /*error*/, xmpp_stream_error_t*,
                                  void* self) {
        auto& library = *static_cast<Library*>(self);
        if (event == XMPP_CONN_RAW_CONNECT) {
            xmpp_conn_open_stream_default(connection);
        } else if (event != XMPP_CONN_CONNECT) {
            Guard([&] { library.EndByLibrary("the server refused or ended the connection"); });
        }
    }

    static int OnElement(xmpp_conn_t*, xmpp_stanza_t* element, void* self) {
        Guard([&] { static_cast<Library*>(self)->Hear(ElementOf(element)); });
        return true;
    }

    void Hear(XmlElement element) {
        if (then == XmppLogin::Then::BeginSession) {
            const std::string_view name = element.name;
            if (name == "presence" || name == "message" || name == "iq") listener.OnStanza(std::move(element));
        } else if (then == XmppLogin::Then::Listen && !endReason) {
            const Result<XmppLogin::Answer> answer = login.Hear(element);
            if (!answer) return End(answer.Error());
            then = answer->then;
            if (!answer->xml.empty()) xmpp_send_raw(connection, answer->xml.data(), answer->xml.size());
            if (then == XmppLogin::Then::BeginSession) listener.OnLoggedIn();
        }
    }

    /// Not while the library reads: what came in the clear behind the server's consent must not count as secure.
    void OpenStreamAgain() {
        if (then == XmppLogin::Then::StartTls && xmpp_conn_tls_start(connection) != XMPP_EOK) {
            return EndByLibrary("the link cannot be secured");
        }
        then = XmppLogin::Then::Listen;
        xmpp_conn_open_stream_default(connection);
    }

    /// For the callbacks that are given no pointer of ours.
    static inline thread_local Library* ofThisThread = nullptr;

    Listener& listener;
    XmppLogin login;
    XmppLogin::Then then = XmppLogin::Then::Listen;
    const xmpp_mem_t memory{Allocate, Free, Reallocate, this};
    const xmpp_log_t log{OnLogLine, this};
    xmpp_ctx_t* context = nullptr;
    xmpp_conn_t* connection = nullptr;

    size_t heldBytes = 0;
    size_t readsOfElement = 0;
    int readsOwed = 0;
    std::string firstError;
    std::optional<std::string> endReason;
};

XmppStream::XmppStream(const XmppAccount& account, Listener& listener)
    : library_(std::make_unique<Library>(account, listener)) {
    static std::once_flag initialized;
    std::call_once(initialized, xmpp_initialize);
    library_->context = xmpp_ctx_new(&library_->memory, &library_->log);
    xmpp_conn_t* connection = library_->connection = xmpp_conn_new(library_->context);
    if (!connection) throw std::bad_alloc();

    if (const std::string caFile = ConfigKeys::kCaFile.Get(); !caFile.empty())
        xmpp_conn_set_cafile(connection, caFile.c_str());
    xmpp_conn_set_certfail_handler(connection, Library::OnBadCertificate);
    xmpp_conn_set_sockopt_callback(connection, Library::OnSocket);
    xmpp_conn_set_jid(connection, account.BareAddress().c_str());
    xmpp_handler_add(connection, Library::OnElement, nullptr, nullptr, nullptr, library_.get());

    const char* host = account.host.empty() ? nullptr : account.host.c_str();
    if (!std::in_range<uint16_t>(account.port)) {
        library_->End("there is no such port");
    } else if (xmpp_connect_raw(connection, host, account.port, Library::OnConnectionEvent, library_.get()) !=
               XMPP_EOK) {
        library_->End("the server cannot be reached");
    }
}

XmppStream::~XmppStream() = default;

bool XmppStream::IsConnecting() const { return xmpp_conn_is_connecting(library_->connection); }

std::optional<std::string> XmppStream::EndReason() const { return library_->endReason; }

bool XmppStream::Work(bool socketHasInput) {
    Library& library = *library_;
    // The library may also have read what came only after the caller looked.
    library.readsOwed = socketHasInput || library.readsOwed == 0 ? kReadsPerTlsRecord : library.readsOwed - 1;
    if (socketHasInput) ++library.readsOfElement;
    xmpp_run_once(library.context, 0);
    if (library.then == XmppLogin::Then::StartTls || library.then == XmppLogin::Then::OpenAgain)
        library.OpenStreamAgain();
    if (library.heldBytes > kMaxHeldBytes || library.readsOfElement > kMaxReadsPerElement) {
        library.End("a stanza is too large");
    }
    return library.readsOwed > 0;
}

void XmppStream::Write(std::string_view xml) { xmpp_send_raw(library_->connection, xml.data(), xml.size()); }

void XmppStream::Close() { xmpp_disconnect(library_->connection); }

}  // namespace Qelt::Chat
