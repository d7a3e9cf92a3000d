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

/// A web server on loopback that runs on its own threads. Paths start with "/" and have no query. A request is answered
/// by a queued answer, else by the handler of its path, else with a file of the folder, else with 404.
class TestWebServer {
public:
    enum class Scheme { Http, Https };

    /// Called on a thread of the server.
    using Handler = std::function<HttpAnswer(const HttpRequest&)>;

    /// Port 0 selects a free port.
    explicit TestWebServer(Scheme scheme = Scheme::Http, int port = 0);
    ~TestWebServer() { Stop(); }

    int Port() const { return port_; }
    std::string Url(std::string_view path = "/") const;

    /// The PEM file that clients of an HTTPS server must trust.
    std::filesystem::path CaFile() const { return certificate_.value().File(); }

    void Answer(const std::string& path, HttpAnswer answer);
    void AnswerOnce(const std::string& path, HttpAnswer answer);
    void Handle(const std::string& path, Handler handler);
    void ServeFolder(std::filesystem::path folder);

    /// All complete requests so far, oldest first.
    std::vector<HttpRequest> Requests() const;
    std::vector<std::string> RequestedPaths() const;

    /// Closes the open connections and refuses new ones.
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
