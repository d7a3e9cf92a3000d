#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

#include "tests/support/web/HttpConnection.h"
#include "tests/support/web/TestCertificate.h"

/// A web server on the loopback address that answers as the test tells it, on threads of its own. Paths begin with "/"
/// and have no query. A request gets a queued answer, else its path's handler, else a file of the folder, else 404.
class TestWebServer {
public:
    enum class Scheme { Http, Https };

    /// Runs on a thread of the server.
    using Handler = std::function<HttpAnswer(const HttpRequest&)>;

    /// Port 0 takes any free one.
    explicit TestWebServer(Scheme scheme = Scheme::Http, int port = 0);
    ~TestWebServer() { Stop(); }

    int Port() const { return port_; }
    std::string Url(std::string_view path = "/") const;

    /// The PEM file that a client must trust to reach an HTTPS server.
    std::filesystem::path CaFile() const { return certificate_.value().File(); }

    void Answer(const std::string& path, HttpAnswer answer);
    void AnswerOnce(const std::string& path, HttpAnswer answer);
    void Handle(const std::string& path, Handler handler);
    void ServeFolder(std::filesystem::path folder);

    /// Every complete request so far, oldest first.
    std::vector<HttpRequest> Requests() const;
    std::vector<std::string> RequestedPaths() const;

    /// Cuts the open connections and refuses new ones.
    void Stop();

private:
    struct Client {
        int socket;
        std::thread thread;
    };

    void AcceptClients();
    void Serve(int socket);
    HttpAnswer Decide(const HttpRequest& request);

    std::optional<TestCertificate> certificate_;
    int listener_ = -1;
    int port_ = 0;
    std::thread acceptor_;
    std::list<Client> clients_;

    mutable std::mutex mutex_;
    std::condition_variable stopping_;
    bool stopped_ = false;
    std::map<std::string, std::deque<HttpAnswer>> queued_;
    std::map<std::string, Handler> handlers_;
    std::filesystem::path folder_;
    std::vector<HttpRequest> requests_;
};
