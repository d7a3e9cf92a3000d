/*
 * Plays a web server for tests with one thread that accepts clients and one thread per client. A
 * client thread reads a single request, lets Decide record it and choose the answer, waits out the
 * answer's delay and sends it. One mutex guards the answers, the folder, the recorded requests and
 * the stop flag, which tests and client threads share. The client list needs no lock, because Stop
 * reads it only after joining the accepting thread.
 */
#include "tests/support/web/TestWebServer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>

#include "engine/storage/Files.h"
#include "engine/web/Url.h"

namespace {

/// Lets a write to a disconnected client fail instead of ending the process. Threads created later inherit this.
void IgnoreBrokenPipesOnThisThread() {
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
}

// Appending an absolute path would replace the folder, so "/a.txt" first becomes "a.txt". Any ".."
// leads to 404, even inside a name such as "a..b".
HttpAnswer FileAnswer(const std::filesystem::path& folder, const std::string& path) {
    if (!folder.empty() && path.find("..") == std::string::npos) {
        if (const auto bytes = Files::Read(folder / std::filesystem::path(path).relative_path())) {
            return {.body = std::string(bytes->begin(), bytes->end())};
        }
    }
    return {.status = 404, .body = "Not found"};
}

}  // namespace

TestWebServer::TestWebServer(Scheme scheme, int port) {
    if (scheme == Scheme::Https) certificate_.emplace();
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    const int on = 1;

    listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    // Each call returns 0 on success, so the chain ends at the first failure and keeps its errno.
    // getsockname writes the real port back into the address, which matters when port 0 was
    // requested.
    if (bind(listener_, generic, size) || listen(listener_, SOMAXCONN) || getsockname(listener_, generic, &size)) {
        throw std::system_error(errno, std::generic_category(), "cannot open the test web server's port");
    }
    port_ = ntohs(address.sin_port);
    acceptor_ = std::thread(&TestWebServer::AcceptClients, this);
}

std::string TestWebServer::Url(std::string_view path) const {
    return (certificate_ ? "https://127.0.0.1:" : "http://127.0.0.1:") + std::to_string(port_) + std::string(path);
}

void TestWebServer::Answer(const std::string& path, HttpAnswer answer) {
    Handle(path, [answer = std::move(answer)](const HttpRequest&) { return answer; });
}

void TestWebServer::AnswerOnce(const std::string& path, HttpAnswer answer) {
    const std::lock_guard lock(mutex_);
    queued_[path].push_back(std::move(answer));
}

void TestWebServer::Handle(const std::string& path, Handler handler) {
    const std::lock_guard lock(mutex_);
    handlers_[path] = std::move(handler);
}

void TestWebServer::ServeFolder(std::filesystem::path folder) {
    const std::lock_guard lock(mutex_);
    folder_ = std::move(folder);
}

std::vector<HttpRequest> TestWebServer::Requests() const {
    const std::lock_guard lock(mutex_);
    return requests_;
}

std::vector<std::string> TestWebServer::RequestedPaths() const {
    std::vector<std::string> paths;
    for (const HttpRequest& request : Requests()) paths.push_back(request.path);
    return paths;
}

void TestWebServer::Stop() {
    {
        const std::lock_guard lock(mutex_);
        // Only the first call goes on, so the destructor may follow an explicit Stop. The flag
        // changes under the mutex, or a client thread could miss the wake-up between its check and
        // its wait.
        if (std::exchange(stopped_, true)) return;
    }
    stopping_.notify_all();
    // This makes the blocked accept4 fail and so ends the accepting thread, for which the join
    // waits. Each client's socket stays open until its thread has ended, so its number cannot be
    // reused too early.
    shutdown(listener_, SHUT_RDWR);
    acceptor_.join();
    close(listener_);
    for (Client& client : clients_) {
        shutdown(client.socket, SHUT_RDWR);
        client.thread.join();
        close(client.socket);
    }
}

void TestWebServer::AcceptClients() {
    IgnoreBrokenPipesOnThisThread();
    while (true) {
        const int socket = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC);
        if (socket >= 0) {
            clients_.push_back({socket, std::thread(&TestWebServer::Serve, this, socket)});
        } else if (errno != EINTR && errno != ECONNABORTED) {
            return;
        }
    }
}

void TestWebServer::Serve(int socket) {
    HttpConnection connection(socket, certificate_ ? &*certificate_ : nullptr);
    if (const auto request = connection.Receive()) {
        const HttpAnswer answer = Decide(*request);
        std::unique_lock lock(mutex_);
        // The wait releases the mutex, so other requests go on meanwhile, and Stop cuts it short.
        stopping_.wait_for(lock, std::chrono::duration<double>(answer.delaySeconds), [this] { return stopped_; });
        lock.unlock();
        connection.Send(answer);
    }
    shutdown(socket, SHUT_WR);
}

HttpAnswer TestWebServer::Decide(const HttpRequest& request) {
    std::unique_lock lock(mutex_);
    requests_.push_back(request);
    if (auto& queue = queued_[request.path]; !queue.empty()) {
        HttpAnswer answer = std::move(queue.front());
        queue.pop_front();
        return answer;
    }
    // The handler is copied and runs without the mutex, so it may itself call methods such as
    // AnswerOnce.
    const Handler handler = handlers_[request.path];
    const std::filesystem::path folder = folder_;
    lock.unlock();
    return handler ? handler(request) : FileAnswer(folder, ::Url::Unescape(request.path));
}
