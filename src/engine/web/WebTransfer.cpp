/*
 * Performs one request and blocks until it has ended. Fetch rejects malformed queries, reads file
 * URLs from disk and gives the rest to an Exchange, which drives a libcurl easy handle through a
 * multi handle. Callbacks fill the answer while Run alternates between transferring and looking
 * for a reason to stop. A non-empty `networkError` is the common signal: it ends the loop and
 * makes the callbacks abort. TrustCaFile changes the shared certificate text, which each new
 * Exchange copies under the mutex.
 */
#include "engine/web/WebTransfer.h"

#include <curl/curl.h>
#include <openssl/pem.h>

#include <chrono>
#include <mutex>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Owned.h"
#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "engine/storage/Files.h"
#include "engine/web/Url.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr long kMaxRedirects = 8;
// While the connection is idle, a cancellation or time-out is noticed after about this long.
constexpr int kPollMilliseconds = 20;
constexpr size_t kMaxHeaders = 1000;

/// The stall time-out does not detect a server that sends a byte now and then. Therefore, the average speed is also
/// checked, after `kSilencesToJudgeSpeed * stallSeconds`.
constexpr float kSilencesToJudgeSpeed = 4;
// With the default `stallSeconds` of 15, the check begins after 60 s, when at least 6000 bytes
// must have been moved.
constexpr double kLeastBytesPerSecond = 100;

constexpr size_t kMaxCaFileSize = 16 << 20;

/// Disables OpenSSL's clean-up at exit, because a transfer may still be running.
[[maybe_unused]] const int kKeepsOpenSslAtExit = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

struct Library {
    // libcurl's global set-up must precede the use of its handles, so Fetch dereferences
    // `gLibrary` before it builds an Exchange.
    Library() { curl_global_init(CURL_GLOBAL_DEFAULT); }

    std::mutex mutex;
    /// The system's certificates and the certificates from `TrustCaFile`, as one PEM text. Empty until `TrustCaFile`
    /// succeeds.
    std::string trusted;
};
Immortal<Library> gLibrary;

std::string SystemCertificates() {
    // `file` points into memory of this handle, which therefore has to live until the text has
    // been read.
    const Owned<CURL, curl_easy_cleanup> handle(curl_easy_init());
    const char* file = nullptr;
    curl_easy_getinfo(handle.get(), CURLINFO_CAINFO, &file);
    const auto text = Files::ReadText(file ? file : "");
    return text ? *text : "";
}

bool HoldsCertificate(const std::string& pem) {
    const Owned<BIO, BIO_free> input(BIO_new_mem_buf(pem.c_str(), -1));
    // Parsing stops after the first certificate; the rest of the text is not checked.
    const Owned<X509, X509_free> first(PEM_read_bio_X509(input.get(), nullptr, nullptr, nullptr));
    return first != nullptr;
}

/// Returns the hosts to which requests connect without the proxy. Includes this machine's loopback addresses, because a
/// proxy on another machine cannot reach them.
std::string HostsWithoutProxy() {
    const char* given = std::getenv("no_proxy");
    if (!given) given = std::getenv("NO_PROXY");
    return given && given == std::string_view("*") ? given : Format("localhost,127.0.0.1,::1,{0}", given);
}

/// Checks the URL and the headers for characters that would truncate them or insert another header.
bool HasControlCharacter(const WebQuery& query) {
    std::string all = query.url;
    for (const auto& [name, value] : query.headers) all += name + value;
    // The explicit length is needed because the set itself begins with a zero byte.
    return all.find_first_of(std::string_view("\0\r\n", 3)) != std::string::npos;
}

WebAnswer ReadLocalFile(const std::filesystem::path& file, size_t maxSize) {
    if (!Files::Exists(file)) return {.status = 404};
    auto content = Files::Read(file, maxSize);
    std::error_code unknown;
    if (!content) {
        return {.networkError = content.Error(), .isTooLarge = std::filesystem::file_size(file, unknown) > maxSize};
    }
    return {.status = 200, .body = std::move(*content)};
}

/// One HTTP request, including its redirects.
class Exchange {
public:
    // Keeps references to both arguments, so they must outlive the exchange.
    Exchange(const WebQuery& query, TransferProgress& progress) : query_(query), progress_(progress) {
        SetAddress();
        SetContent();
        SetReceivers();
        curl_multi_add_handle(driver_.get(), handle_.get());
    }
    // libcurl holds `this` and the address of `errorText_`, so the object must not be copied.
    Exchange(const Exchange&) = delete;
    // The easy handle has to leave the multi handle before the members clean up either of them.
    ~Exchange() { curl_multi_remove_handle(driver_.get(), handle_.get()); }

    // ReasonToCancel returns the present `networkError` if it finds no other reason, so the
    // assignment in the loop does not erase an error set by a callback.
    WebAnswer Run() {
        while (!answer_.IsNetworkError() && Advance()) answer_.networkError = ReasonToCancel();
        answer_.status = static_cast<int>(Info<long>(CURLINFO_RESPONSE_CODE));
        // Discards a partial body, so that it cannot be taken for a complete answer.
        if (answer_.IsNetworkError()) answer_.body.clear();
        return std::move(answer_);
    }

private:
    // The value goes through a C variadic function, which converts nothing: options that expect a
    // long need 1L, not 1.
    void Set(CURLoption option, auto value) { curl_easy_setopt(handle_.get(), option, value); }

    template <class T>
    T Info(CURLINFO kind) const {
        // `T` must be exactly the type libcurl writes for `kind`. The value stays zero if the
        // query fails.
        T value{};
        curl_easy_getinfo(handle_.get(), kind, &value);
        return value;
    }

    void SetAddress() {
        const bool isSecure = Strings::ToLower(query_.url).starts_with("https:");
        Set(CURLOPT_URL, query_.url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        // A request that begins with https must not be redirected to unencrypted http. The scheme
        // is compared in lower case because its case has no meaning.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, kMaxRedirects);
        // Transfers run on several threads, where libcurl's signal-based time-outs must not be
        // used.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // Cancelling does not wait for a name look-up.
        // libcurl copies string options, so the temporary may disappear after this call.
        Set(CURLOPT_NOPROXY, HostsWithoutProxy().c_str());

        Library& library = *gLibrary;
        const std::lock_guard lock(library.mutex);
        // CURL_BLOB_COPY gives the handle its own copy, so TrustCaFile may change the text once
        // the lock is released.
        curl_blob certificates{library.trusted.data(), library.trusted.size(), CURL_BLOB_COPY};
        if (certificates.len > 0) Set(CURLOPT_CAINFO_BLOB, &certificates);
    }

    void SetContent() {
        // An empty "Expect:" stops libcurl from waiting for "100 Continue" before it sends a large
        // body. It also gives the list a first node, so later appends do not change the head and
        // their result can be ignored.
        headers_.reset(curl_slist_append(nullptr, "Expect:"));
        for (const auto& [name, value] : query_.headers) {
            // libcurl reads "Name;" as a header with an empty value, whereas "Name:" would remove
            // the header.
            curl_slist_append(headers_.get(), (value.empty() ? name + ";" : name + ": " + value).c_str());
        }
        Set(CURLOPT_HTTPHEADER, headers_.get());
        if (!query_.body) return;
        // The explicit size lets the body contain zero bytes.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(query_.body->size()));
        // libcurl does not copy this data; it reads from the query's body during the transfer. An
        // empty vector may have a null pointer, which would make libcurl ask a read callback for
        // the body, hence the "".
        Set(CURLOPT_POSTFIELDS, query_.body->empty() ? "" : AsText(*query_.body).data());
    }

    void SetReceivers() {
        Set(CURLOPT_ERRORBUFFER, errorText_);
        Set(CURLOPT_HEADERFUNCTION, &Receive<&Exchange::ReceiveHeader>);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &Receive<&Exchange::ReceiveBody>);
        Set(CURLOPT_WRITEDATA, this);
    }

    // Adapts a member function to libcurl's C callback. Guard keeps exceptions from passing
    // through C code, and a return value other than `count` makes libcurl abort the transfer.
    template <void (Exchange::*Take)(std::string_view)>
    static size_t Receive(char* data, size_t /*itemSize*/, size_t count, void* context) {
        Exchange& self = *static_cast<Exchange*>(context);
        self.lastActivity_ = Clock::now();
        const bool taken = Guard([&] { (self.*Take)({data, count}); });
        return taken && !self.answer_.IsNetworkError() ? count : CURL_WRITEFUNC_ERROR;
    }

    void ReceiveHeader(std::string_view line) {
        // The count is not reset at a redirect, so the limit covers all responses of the exchange
        // together.
        if (++headerCount_ > kMaxHeaders) answer_.networkError = "the answer has too many headers";
        if (line.starts_with("HTTP/")) {
            // A status line begins a new response, for example after a redirect, so only the
            // headers of the last response remain.
            answer_.headers.clear();
        } else if (const size_t colon = line.find(':'); colon != line.npos) {
            // Splits at the first colon only: "X-Time: 10:30" gives "X-Time" and "10:30".
            answer_.headers.emplace_back(line.substr(0, colon), Strings::Trim(line.substr(colon + 1)));
        }
    }

    void ReceiveBody(std::string_view piece) {
        // If the server sends the total size, an answer that is too large fails immediately, and the buffer is
        // allocated only once.
        const auto announced = Info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
        // `announced` is -1 if the size is unknown, and then the bytes received so far count. With
        // 1000 announced and a first piece of 300, the size is 1000; without an announcement it is
        // 300.
        const size_t size = std::max<int64_t>(answer_.body.size() + piece.size(), announced);
        answer_.isTooLarge = size > query_.maxAnswerSize;
        if (answer_.isTooLarge) {
            answer_.networkError = Format("the answer is larger than {0} bytes", query_.maxAnswerSize);
            return;
        }
        if (answer_.body.empty()) answer_.body.reserve(size);
        answer_.body.insert(answer_.body.end(), piece.begin(), piece.end());
    }

    /// Sends and receives available data, then waits briefly for more. Returns false when the exchange has finished.
    bool Advance() {
        int running = 0;
        const CURLMcode driven = curl_multi_perform(driver_.get(), &running);
        ReportProgress();
        if (running && driven == CURLM_OK) {
            curl_multi_poll(driver_.get(), nullptr, 0, kPollMilliseconds, nullptr);
            return true;
        }
        const CURLMsg* end = curl_multi_info_read(driver_.get(), &running);
        // There is no message if the multi handle itself failed, so a general error stands in for
        // the result.
        const CURLcode outcome = end ? end->data.result : CURLE_FAILED_INIT;
        // An error set by a callback is more precise than libcurl's report that the callback
        // aborted, so it is kept.
        if (outcome != CURLE_OK && !answer_.IsNetworkError()) {
            answer_.networkError = *errorText_ ? errorText_ : curl_easy_strerror(outcome);
        }
        return false;
    }

    void ReportProgress() {
        // An unknown size of 0 gives 0, and 50 of 200 gives 0.25. The cap matters when
        // `expectedSize` was too low.
        const auto share = [](double part, double whole) {
            return static_cast<float>(whole > 0 ? std::min(part / whole, 1.0) : 0);
        };
        const auto sent = Info<curl_off_t>(CURLINFO_SIZE_UPLOAD_T);
        // Receive notes only incoming data. Without this line, a long upload would count as
        // silence.
        if (SetIfNew(sent_, sent)) lastActivity_ = Clock::now();
        if (sent > 0 && query_.body) progress_.upload = share(sent, query_.body->size());
        progress_.downloadedBytes = std::ssize(answer_.body);
        const auto announced = Info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
        progress_.download = share(answer_.body.size(), announced > 0 ? announced : query_.expectedSize);
    }

    std::string ReasonToCancel() const {
        const auto exceeds = [](Clock::time_point since, float limit) {
            // A limit of 0 turns the check off. This also covers the speed check, whose limit is a
            // multiple of `stallSeconds`.
            return limit > 0 && Clock::now() - since > std::chrono::duration<float>(limit);
        };
        if (progress_.cancelled) return "the request was cancelled";
        if (exceeds(start_, query_.timeoutSeconds)) return Format("timed out after {0} s", query_.timeoutSeconds);
        if (exceeds(lastActivity_, query_.stallSeconds))
            return Format("the server was silent for {0} s", query_.stallSeconds);
        const std::chrono::duration<double> elapsed = Clock::now() - start_;
        // Counts both directions, so a slow answer after a large upload is not judged by its body
        // alone.
        const double moved = static_cast<double>(answer_.body.size()) + static_cast<double>(sent_);
        if (exceeds(start_, kSilencesToJudgeSpeed * query_.stallSeconds) &&
            moved < kLeastBytesPerSecond * elapsed.count())
            return "the server answers too slowly";
        return answer_.networkError;
    }

    const WebQuery& query_;
    TransferProgress& progress_;
    WebAnswer answer_;
    const Clock::time_point start_ = Clock::now();
    // Begins at the start time, so a server that never responds also runs into the stall limit.
    Clock::time_point lastActivity_ = start_;
    curl_off_t sent_ = 0;
    size_t headerCount_ = 0;
    char errorText_[CURL_ERROR_SIZE] = "";
    // Members are destroyed in reverse order: first the easy handle, then the multi handle, and
    // last this list, which the easy handle refers to.
    Owned<curl_slist, curl_slist_free_all> headers_;
    Owned<CURLM, curl_multi_cleanup> driver_{curl_multi_init()};
    Owned<CURL, curl_easy_cleanup> handle_{curl_easy_init()};
};

WebAnswer Fetch(const WebQuery& query, TransferProgress& progress) {
    if (HasControlCharacter(query)) return {.networkError = "the address or a header holds a control character"};
    // A file URL with a body goes on to the Exchange and fails there, because only http and https
    // are allowed.
    if (const auto file = Url::ToFile(query.url); file && !query.body) return ReadLocalFile(*file, query.maxAnswerSize);
    // libcurl would otherwise guess a scheme for an address such as "example.com".
    if (!Strings::Contains(query.url, "://")) return {.networkError = "the address names no scheme"};
    *gLibrary;
    return Exchange(query, progress).Run();
}

}  // namespace

WebAnswer WebTransfer::Perform(const WebQuery& query, TransferProgress& progress) {
    WebAnswer answer = Fetch(query, progress);
    if (!answer.IsNetworkError()) {
        progress.downloadedBytes = std::ssize(answer.body);
        // Local files and answers of unknown size reach 1 only here. HTTP errors count as complete
        // too.
        progress.upload = progress.download = 1;
    }
    return answer;
}

Status WebTransfer::TrustCaFile(const std::filesystem::path& file) {
    const auto pem = Files::ReadText(file, kMaxCaFileSize);
    if (!pem) return Failure{pem.Error()};
    // Both checks come before the shared text is touched, so a bad file leaves the earlier
    // certificates in force.
    if (!HoldsCertificate(*pem)) return Failure{file.string() + " contains no PEM certificate"};

    Library& library = *gLibrary;
    const std::lock_guard lock(library.mutex);
    // The blob replaces libcurl's default certificate file, so the system's certificates have to
    // be included. A second call replaces the file from the first. The line break keeps the last
    // line of one text from merging with the first line of the next.
    library.trusted = SystemCertificates() + "\n" + *pem;
    return {};
}
